import { isDelivered } from '@/vesk/entity/checkout/product_category';

import { nextId } from '../../books/houses';
import { type Line, paidOf } from '../../books/order';
import { OrderBook } from '../../books/order_book';
import { ServiceBook } from '../../books/service_book';
import { now } from '../../clock';
import { device } from '../../seed/services/devices';
import {
  BUILDING,
  BUTLER,
  DESIGN,
  MATERIAL,
  type Service,
  stages,
  WORKERS,
} from '../../seed/services/services';
import type { World } from '../../world';

const [MADE_TO_MEASURE, WORKER, CAMERA, CUSTOM] = [5, 7, 9, 12];
const NOT_TAKEN = 9;

const isGoods = ({ type }: Line) =>
  type !== CAMERA && (isDelivered(type) || type === MADE_TO_MEASURE || type === CUSTOM);

function kindOf({ type, spuName }: Line) {
  if (type === WORKER) return { ...WORKERS, stages: stages(null, '进场', '施工', '验收') };
  return spuName.includes('施工')
    ? { ...BUILDING, stages: stages(null, '拆改', '水电', '泥木', '安装', '竣工') }
    : { ...DESIGN, stages: stages(null, '量房', '方案', '出图') };
}

/**
 * Creates the services of an order after its first payment: one for all goods together, and one for each other line.
 * Cameras become devices that the customer has to bind.
 */
export default function newServices(world: World) {
  const { services, devices, houses } = new ServiceBook(world.store);

  OrderBook.of(world).paid.listen(order => {
    if (paidOf(order).length > 1) return;
    const { id: orderId, orderNo, customerId, lines } = order;
    // Orders of goods name an address but no house, so the buyer's first house is used.
    const estateId = (order.estate ?? houses.all.find(it => it.braskId === customerId))?.id ?? 0;
    const add = (details: Partial<Service> & Pick<Service, 'superType'>) =>
      services.unshift({
        ...{ id: nextId(services), orderId, orderNo, customerId, estateId },
        ...BUTLER,
        ...details,
        createTime: now(),
        status: NOT_TAKEN,
      });

    const goods = lines.filter(isGoods);
    if (goods[0]) add({ ...MATERIAL, goodsName: goods[0].spuName, imgList: goods.map(it => it.imageUrl) });
    for (const line of lines.filter(it => !isGoods(it))) {
      if (line.type === CAMERA) {
        const building = services.find(it => it.estateId === estateId && it.type === BUILDING.type);
        const place = { customerId, estateId, serviceId: building?.id ?? null };
        devices.push(device(nextId(devices), null, 0, null, place));
      } else add({ ...kindOf(line), goodsName: line.spuName });
    }
  });
}
