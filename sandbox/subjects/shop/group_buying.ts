/*
 * Answers the app's requests about group buys: the offers, the ones the user has joined, and
 * dislikes of an offer or of its whole category. A share row ties an order to a group, so taking
 * part is worked out from the user's orders in the book and not stored with the group. Dislikes
 * are only appended; the next request for the offers reads them and leaves out the groups that
 * match.
 */
import type { MyBuyingData } from '@/vesk/entity/group_buying/group_buying_my_buying_entity';
import type { RecommendData } from '@/vesk/entity/group_buying/group_buying_recommend_entity';
import { OrderStatus } from '@/vesk/entity/orders/my_tab_order_info';
import type { Json } from '@/vesk_base/entity/record';
import { yuan } from '@/vesk_base/utils/money';

import { dueOf, type Order, paidOf, sumOf, totalOf } from '../../books/order';
import { OrderBook } from '../../books/order_book';
import { type Call, fail } from '../../call';
import { type Dislike, type GroupBuy, groupBuySeed, type Share, shareSeed } from '../../seed/shop/group_buys';
import { findSku } from '../../seed/shop/products';
import type { World } from '../../world';

const goodsOf = ({ skuId }: GroupBuy) => findSku(skuId)!;

/**
 * A cancelled order for which something was paid does not count as dropped out: it keeps the
 * status of its share.
 */
const hasDroppedOut = (order: Order) => order.status === OrderStatus.cancelled && !paidOf(order).length;

/**
 * The text is in UTC and has a fixed width, so comparing two such strings compares the times. The
 * paging by `createStartTime` relies on that.
 */
const timeText = (time: number) => new Date(time).toISOString().slice(0, 19).replace('T', ' ');

/** Group buys, which take place if enough users join. Their orders are in the `OrderBook`. */
export default function groupBuying(world: World) {
  const { api, store } = world;
  const book = OrderBook.of(world);
  const groups = store.open('group_buys', groupBuySeed);
  const shares = store.open('group_buy_shares', shareSeed);
  const dislikes = store.open('group_buy_dislikes', (): Dislike[] => []);

  const find = (id: number) => groups.find(it => it.id === id) ?? fail(404, '该拼购不存在');

  // Pairs each share with its order. An order without a share yields nothing, which keeps ordinary
  // purchases out of the result.
  const sharesOf = ({ user }: Call) =>
    book
      .ordersOf(user.id)
      .flatMap(order => shares.filter(it => it.orderId === order.id).map(share => ({ order, share })));

  api.get('shopping/list', call => {
    const hers = dislikes.filter(it => it.userId === call.user.id);
    const liked = groups.filter(
      group =>
        !hers.some(
          it => it.sharingId === group.id || it.categoryTypeId === goodsOf(group).product.categoryTypeId,
        ),
    );
    const joined = sharesOf(call).flatMap(it => (hasDroppedOut(it.order) ? [] : it.share.sharingId));
    const all = liked.map(it => recommendationOf(it, joined.includes(it.id)));
    // Disliked rows disappear, which shifts the pages. So later pages start after `createStartTime`, the time of the
    // app's last row. Page 1 ignores that time, because the app also sends it on a refresh.
    const last = call.int('page', 1) > 1 && call.text('createStartTime', null);
    // Without a time to continue from, the plain paging by page number applies.
    if (!last) return call.paged(all);
    // Keeps the other fields of the paged reply and replaces only the rows. The first rows older
    // than `last` are the next ones only while the groups are stored newest first.
    return {
      ...call.paged(all),
      list: all.filter(it => it.createTime < last).slice(0, call.int('rows', 10)),
    };
  });

  api.get('shopping/joinedList', call =>
    call.paged(sharesOf(call).map(({ order, share }) => cardOf(order, share, find(share.sharingId)))),
  );

  api.post('shopping/:id/unlike', call => {
    // `find` runs before the push, so an unknown id ends in a 404 and stores nothing. A repeated
    // dislike adds a row but does not change the list.
    dislikes.push({ userId: call.user.id, sharingId: find(call.int('id')).id });
  });

  api.post('shopping/:id/category/unlike', call => {
    const { categoryTypeId } = goodsOf(find(call.int('id'))).product;
    dislikes.push({ userId: call.user.id, categoryTypeId });
  });
}

function recommendationOf(group: GroupBuy, hasJoined: boolean) {
  const { id, minNum, currentNum, endDate } = group;
  const { product, sku } = goodsOf(group);
  // Turns fen into yuan, rounded to one decimal. With a price of 12990 and 80 percent, 1039200 /
  // 1000 rounds to 1039, which gives 103.9.
  const price = Math.round((sku.price * group.percent) / 1000) / 10;
  return {
    ...{ id, minNum, currentNum, endDate },
    defaultSku: sku.id,
    spuId: product.id,
    joinStatus: hasJoined ? 1 : 0,
    skuInfo: { id: sku.id, name: product.name, imageUrl: product.imageUrl, price },
    createTime: timeText(group.createTime),
  } satisfies Json<RecommendData>;
}

/**
 * The product's name and price come from the order's line, not from the group. The status override
 * must follow `...share` to win over it, and it leaves the stored share as it is. The three
 * amounts are divided by 100 because the books count in fen; without a due payment the remainder
 * is 0.
 */
function cardOf(order: Order, share: Share, { endDate }: GroupBuy): Json<MyBuyingData> {
  const { productId, spuName, imageUrl, price, number } = order.lines[0]!;
  const due = dueOf(order);
  return {
    ...share,
    ...(hasDroppedOut(order) && { sharingStatus: 3, joinStatus: 0 }),
    endDate,
    orderNo: order.orderNo,
    buyCount: number,
    skuId: productId,
    skuInfo: { id: String(productId), name: spuName, imageUrl, price: yuan(price) },
    actualIncomeAmountDecimal: totalOf(sumOf(paidOf(order))) / 100,
    remainAmountDecimal: due ? totalOf(due) / 100 : 0,
    refundAmountDecimal: totalOf(sumOf(order.refunds)) / 100,
  };
}
