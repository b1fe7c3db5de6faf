/*
 * Covers the order's numbers, which travel as text: the round trip, the default of 0 and the
 * refusal of malformed values.
 */
import { ChatOrderEntity } from './chat_order_entity';

it('reads and writes the numbers of an order as text', () => {
  const json = { orderId: 7, orderNo: 'A7', orderStatus: 0, orderStatusName: '待付款' };
  const numbers = { goodsNum: '3', goodsAmount: '12.0', depositAmount: '99.5' };
  const order = ChatOrderEntity.fromJson({ ...json, ...numbers });
  expect(order).toMatchObject({ goodsNum: 3, goodsAmount: 12, depositAmount: 99.5, goodsInfoList: null });
  expect(order.toJson()).toEqual({ ...json, ...numbers });
  expect(ChatOrderEntity.fromJson({ goodsNum: '' })).toMatchObject({ goodsNum: 0, goodsAmount: 0 });
});

// A real number is refused where text is expected, a count must be whole, and "12abc" must not
// pass as 12.
it.each([{ goodsNum: 3 }, { goodsNum: '1.5' }, { goodsAmount: '12abc' }])(
  'refuses an order with the malformed number %j',
  json => expect(() => ChatOrderEntity.fromJson(json)).toThrow(TypeError),
);
