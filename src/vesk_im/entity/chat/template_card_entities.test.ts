/*
 * Checks which buttons a card offers in each app, and how order and product records read odd
 * values and are written back.
 */
import { imContext, Role } from '../../im_context';
import {
  CusMsgTemplateOrderEntity,
  CusMsgTemplateProductEntity,
  TemplateAction,
} from './template_card_entities';

test.each([
  [Role.customer, [true, true, false, false, false]],
  [Role.staff, [true, false, true, false, false]],
])(
  'in the app for role %i, a card has the buttons for this role and those for both roles',
  (role, available) => {
    // `isAvailable` looks at the shared `imContext` on each call, so the role must be set before
    // the getter runs. Types 5 and null match neither app.
    imContext.role = role;
    expect([0, 1, 2, 5, null].map(userType => TemplateAction.fromJson({ userType }).isAvailable)).toEqual(
      available,
    );
  },
);

test('reads and writes the numbers of an order as text', () => {
  // An empty text passes the number check and `Number('')` is 0. `orderStatus` is absent, is read
  // as '' too, and so comes out as '0'.
  const order = CusMsgTemplateOrderEntity.fromJson({
    goodsNum: '',
    goodsAmount: '12',
    depositAmount: '12.5',
  });
  expect(order.toJson()).toMatchObject({
    goodsNum: '0',
    goodsAmount: '12.0',
    depositAmount: '12.5',
    orderStatus: '0',
  });
});

test('reads an order up to the first field with a wrong type', () => {
  // Fields are read in the order of the record, where `goodsNum` follows `title`; the 3 is not
  // text, so reading stops there.
  const order = CusMsgTemplateOrderEntity.fromJson({
    title: '订单',
    goodsNum: 3,
    orderStatusName: '待付款',
    action: {},
  });
  expect(order).toMatchObject({ title: '订单', goodsNum: null, orderStatusName: null, action: null });
});

test('writes a product without its action', () => {
  const product = CusMsgTemplateProductEntity.fromJson({ skuId: '3', action: { type: 'native' } });
  expect([product.action?.type, 'action' in product.toJson()]).toEqual(['native', false]);
});
