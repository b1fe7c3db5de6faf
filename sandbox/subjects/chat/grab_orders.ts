import { isDelivered } from '@/vesk/entity/checkout/product_category';
import { GrabStatus } from '@/vesk_im/entity/grab_order_entities';

import { type Account, isStaff } from '../../accounts';
import { nextId } from '../../books/houses';
import { grabOrderNotice } from '../../books/notices';
import { type Line, priceOf } from '../../books/order';
import { OrderBook } from '../../books/order_book';
import { ServiceBook } from '../../books/service_book';
import { startService } from '../../books/service_groups';
import { type Call, fail } from '../../call';
import { now } from '../../clock';
import { type GrabOrder, grabOrderSeed } from '../../seed/chat/grab_orders';
import { DESIGN, MATERIAL, type Service, stages } from '../../seed/services/services';
import type { World } from '../../world';

const staffOf = ({ user }: Call) => (isStaff(user) ? user : fail(403, '仅服务人员可以抢单'));

/** Values of `serveStatus`. Goods that are made to measure start with their drawings. */
const [NOT_STARTED, UNDER_WAY, BEING_DRAWN] = [0, 1, 12];
const [MADE_TO_MEASURE, WORKER, CAMERA] = [5, 7, 9];
const NOT_TAKEN = 9;

/** Whether the service waits for a staff member. Goods are only delivered, and customers choose workers themselves. */
const needsStaff = ({ type, serveStatus }: Line) =>
  serveStatus === NOT_STARTED && !isDelivered(type) && ![WORKER, CAMERA].includes(type);

/** Offers paid services to the staff. The first staff member who accepts an offer gets the service, and it starts. */
export default function grabOrders(world: World) {
  const { api, accounts, im, server, store } = world;
  const all = store.open('grab_orders', grabOrderSeed);
  const { services } = new ServiceBook(store);
  const find = (id: number) => all.find(it => it.id === id) ?? fail(404, '服务单不存在');

  function offer(details: Partial<GrabOrder> & Pick<GrabOrder, 'customerId'>) {
    const order = {
      butler: '客服小唐',
      ...details,
      id: nextId(all),
      status: GrabStatus.open,
      createTime: now(),
    };
    all.push(order);
    for (const { tid } of accounts.all.filter(isStaff))
      im.send('serveGrabOrder', { receiver: tid, node: grabOrderNotice(order) });
  }

  /** Starts the services of the offered order that wait for a staff member. */
  function take(offered: GrabOrder, servicer: Account) {
    const order = OrderBook.of(world).all.find(it => it.id === offered.orderId);
    const lines = order?.lines.filter(needsStaff) ?? [];
    const waiting = services.filter(
      it =>
        it.orderId === order?.id &&
        it.status === NOT_TAKEN &&
        lines.some(line => line.spuName === it.goodsName),
    );
    if (!waiting.length) {
      // An order of the seed data has no service yet, so it is created here.
      const butler = accounts.all.find(it => it.name === offered.butler);
      const service: Service = {
        ...(lines[0]?.type === MADE_TO_MEASURE
          ? { ...MATERIAL, imgList: lines.map(it => it.imageUrl) }
          : { ...DESIGN, stages: stages(null, '量房', '方案', '出图') }),
        ...(butler && { butlerId: butler.id, butlerNickName: butler.name, butlerAvatar: butler.avatar }),
        id: nextId(services),
        orderId: order?.id,
        orderNo: order?.orderNo,
        customerId: offered.customerId,
        estateId: order?.estate?.id ?? 0,
        goodsName: lines[0]?.spuName ?? offered.productInfo,
        createTime: now(),
        status: NOT_TAKEN,
      };
      services.unshift(service);
      waiting.push(service);
    }
    for (const line of lines) line.serveStatus = line.type === MADE_TO_MEASURE ? BEING_DRAWN : UNDER_WAY;
    for (const service of waiting) startService(world, service, servicer);
  }

  OrderBook.of(world).paid.listen(order => {
    const lines = order.lines.filter(needsStaff);
    if (!lines.length || all.some(it => it.orderId === order.id)) return;
    const { area, housingEstate } = order.estate ?? {};
    offer({
      orderId: order.id,
      customerId: order.customerId,
      productInfo: lines.map(it => `${it.spuName} · ${it.name}`).join('，'),
      orderAmount: priceOf(lines).amount / 100,
      customerInfo: accounts.all.find(it => it.id === order.customerId)?.name,
      estateInfo: [area, housingEstate].filter(Boolean).join(' '),
      remarks: order.remarks,
    });
  });

  api.get('grabOrder/listByQuery', call => {
    staffOf(call);
    const startId = call.int('startId', 0);
    return all.filter(it => !startId || it.id < startId).slice(-call.int('querySize', 10));
  });

  api.post('grabOrder/:id', call => {
    const servicer = staffOf(call);
    const order = find(call.int('id'));
    if (order.status === GrabStatus.cancelled) fail(6404, '该服务单已取消');
    if (order.status === GrabStatus.grabbed) fail(6405, '手慢了，该服务单已被抢走');
    Object.assign(order, { status: GrabStatus.grabbed, grabUserId: servicer.id });
    take(order, servicer);
  });

  /** Offers the latest service to the staff again, or withdraws the offer with the id `cancel`. */
  server.post<{ Body: { cancel?: number } }>('/_test/grab_order', async ({ body }) => {
    if (body.cancel) find(body.cancel).status = GrabStatus.cancelled;
    else offer({ ...all.at(-1)!, grabUserId: null });
    return {};
  });
}
