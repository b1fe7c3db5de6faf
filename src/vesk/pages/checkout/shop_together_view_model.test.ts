/*
 * Runs the checkout's view model against the sandbox server, from loading the product to the order
 * that the server accepts or refuses. Helpers build a model from a real product, load its address
 * and house, and catch the order event that `submit` fires. The spies and the event bus are shared
 * by all tests, so the calls are cleared before each one and the user is signed in again.
 */
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { productSeed } from '../../../../sandbox/seed/shop/products';
import { withSandbox } from '../../../../sandbox/testing';
import { GetProductSku } from '../../api/checkout/product_apis';
import { CreateOrderApi } from '../../api/orders/order_apis';
import { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { EstateEntity } from '../../entity/houses/estate_entity';
import { LateAddressChangeEvent } from '../../event/addresses/address_events';
import { CreateOrderEvent, HomeSelectHouseEvent } from '../../event/orders/order_events';
import { checkoutArgOf } from './checkout_arg';
import { ShopTogetherViewModel } from './shop_together_view_model';

const sandbox = withSandbox();
const bus = VeskApplication.eventBus;
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
/**
 * Has no mock implementation, unlike the two toast spies: events must still reach the listeners of
 * the models.
 */
const fire = jest.spyOn(bus, 'fire');

beforeEach(async () => {
  // Clears the recorded calls but keeps the implementations, so the toasts stay silent in each
  // test.
  jest.clearAllMocks();
  await sandbox.signIn('anna');
});

/**
 * One product for each kind of requirement: the first needs a delivery address, the second a
 * house, the third neither.
 */
const [CHAIR, DESIGN, SIDEBOARD] = [
  { skuId: 41, categoryTypeId: 3 },
  { skuId: 51, categoryTypeId: 10 },
  { skuId: 78, categoryTypeId: 5 },
];

/**
 * Starts with the minimum quantity, which the sale rule accepts as it is. The model has not loaded
 * anything yet, so a test can act before or during `requestApi`.
 */
async function checkoutOf({ skuId, categoryTypeId }: typeof CHAIR, estateEntity: EstateEntity | null = null) {
  const product = (await new GetProductSku().start({ skuId })).result!;
  const sku = product.getDesignFirstProduct()!;
  const choice = { sku, quantity: sku.minimumOrderQuantity! };
  return new ShopTogetherViewModel(
    checkoutArgOf(product, choice, { categoryTypeId, origin: 'h5', estateEntity }),
  );
}

/**
 * Waits for the address and the houses. `requestApi` also registers the event listeners, so a
 * model that skips it would not react to `announce`.
 */
async function opened(...args: Parameters<typeof checkoutOf>) {
  const model = await checkoutOf(...args);
  await model.requestApi();
  return model;
}

/**
 * Forgets earlier events, so that the first recorded call belongs to this `submit`. Returns
 * undefined if the model refuses the input, because it then fires nothing.
 */
function orderOf(model: ShopTogetherViewModel) {
  fire.mockClear();
  model.submit();
  return fire.mock.calls[0]?.[0] as CreateOrderEvent | undefined;
}

const send = (event: CreateOrderEvent) => new CreateOrderApi().start(CreateOrderApi.paramForEvent(event));

/**
 * Waits for one timer turn, which lets listeners and pending promise callbacks run before the test
 * looks at the model.
 */
async function announce(event: object) {
  bus.fire(event);
  await new Promise(resolve => setTimeout(resolve));
}

test.each([
  ['anna', CHAIR, { number: '4', estateId: '701', customerAddressId: 801 }],
  ['anna', DESIGN, { number: '60', estateId: '701', customerAddressId: 0 }],
  ['agent', SIDEBOARD, { number: '1', estateId: '', customerAddressId: 0 }],
])('the user %s can order the product %j', async (user, goods, expected) => {
  await sandbox.signIn(user);
  const model = await opened(goods);
  model.setRemark('周末送，Tel: 123');
  const order = orderOf(model)!;
  expect(order).toMatchObject({
    ...expected,
    productId: String(goods.skuId),
    remarks: '周末送，Tel: 123',
    params: 'h5',
  });
  expect((await send(order)).success).toBe(true);
});

// Each product gets past the checks before the one under test. The second needs no delivery, so it
// reaches the check for the house; the third needs neither, so only the emoji in its remark can
// stop it.
test.each([
  [CHAIR, '', toast, '请选择收货地址'],
  [DESIGN, '', toast, '请绑定房屋'],
  [SIDEBOARD, '谢谢😀', refusal, '备注输入错误(限中文,英文,数字)'],
])(
  'a user without a house and an address cannot order %j with the remark "%s"',
  async (goods, remark, told, text) => {
    await sandbox.signIn('agent');
    const model = await opened(goods);
    model.setRemark(remark);
    expect(orderOf(model)).toBeUndefined();
    expect(told).toHaveBeenCalledWith(text);
  },
);

// The product has a minimum of 4 and steps of 2, so 5 becomes 4 + 2 = 6. An empty field counts as
// 0 and rises to 4. "008" is already the number 8: the text is rewritten, but there is no notice.
test.each([
  ['5', 6, true],
  ['', 4, true],
  ['008', 8, false],
  ['5000', 1000, true],
])('corrects the quantity "%s" to %i when the field loses focus', async (typed, sold, isTold) => {
  const model = await opened(CHAIR);
  model.switchKeyboard(true);
  model.setQuantity(typed);
  // The typed text is not ordered yet: `num` keeps the old quantity until the blur.
  expect(model).toMatchObject({ num: 4, isEditing: true });
  model.switchKeyboard(false);
  expect(model).toMatchObject({ quantityText: String(sold), total: 45_900 * sold, isEditing: false });
  expect(toast).toHaveBeenCalledTimes(Number(isTold));
  expect(orderOf(model)!.number).toBe(String(sold));
});

test('orders a product of every category', async () => {
  const skuOf = new Map(productSeed().map(it => [it.categoryTypeId, it.skus[0]!.id]));
  // Guards the loop below, which would pass without testing anything if the seed were empty.
  expect([...skuOf.keys()]).toEqual(expect.arrayContaining([1, 2, 3, 4, 5, 10, 12]));
  for (const [categoryTypeId, skuId] of skuOf) {
    const { success } = await send(orderOf(await opened({ skuId, categoryTypeId }))!);
    // The category stands on both sides so that a failure shows which one was refused.
    expect({ categoryTypeId, success }).toEqual({ categoryTypeId, success: true });
  }
});

// The house is given, so the model does not turn busy and the user can choose while the default
// address is still loading. `getCustomerAddress` must then drop its late result.
test('keeps the chosen address when the default address loads later', async () => {
  const model = await checkoutOf(CHAIR, EstateEntity.fromJson({ id: 701 }));
  const loading = model.requestApi();
  expect(model.busy).toBe(false);
  model.chooseAddress(DeliveryAddressEntity.fromJson({ id: 802 }));
  await loading;
  expect(orderOf(model)!.customerAddressId).toBe(802);
});

// Deleting address 802 must not touch a checkout that uses 801. Deleting 801 empties it, and
// `submit` refuses to order.
test('removes the address from the checkout when it is deleted elsewhere', async () => {
  const model = await opened(CHAIR);
  await announce(new LateAddressChangeEvent(DeliveryAddressEntity.fromJson({ id: 802 }), true));
  expect(model.deliveryAddressEntity.id).toBe(801);
  await announce(new LateAddressChangeEvent(DeliveryAddressEntity.fromJson({ id: 801 }), true));
  expect(orderOf(model)).toBeUndefined();
});

// Both models hear the same event. Only the one whose address was emptied takes 804.
test('uses an address that was saved elsewhere only when the checkout has none', async () => {
  const supplied = await opened(CHAIR);
  const bare = await opened(CHAIR);
  bare.chooseAddress(new DeliveryAddressEntity());
  await announce(new LateAddressChangeEvent(DeliveryAddressEntity.fromJson({ id: 804 }), false));
  expect([supplied, bare].map(it => orderOf(it)?.customerAddressId)).toEqual([801, 804]);
});

test('keeps a chosen house when the houses load later, and always keeps one that was chosen before the checkout', async () => {
  const free = await opened(DESIGN);
  const fixed = await opened(DESIGN, EstateEntity.fromJson({ id: 701 }));
  // Not awaited yet, so that the event arrives during the load. `getHomeList` reads the current
  // house only after the answer, finds 702 there and merely refreshes it. The other model ignores
  // the event, since its house came with the argument.
  const late = free.getHomeList();
  await announce(new HomeSelectHouseEvent(EstateEntity.fromJson({ id: 702 })));
  await late;
  expect([orderOf(free)!.estateId, orderOf(fixed)!.estateId]).toEqual(['702', '701']);
});

// Each row spoils one valid order and sends it directly, past the checks of `submit`, to show that
// the server has its own. For example, 5 pieces do not fit a minimum of 4 with steps of 2.
test.each([
  [{ number: '5' }, '购买数量不符合售卖规则'],
  [{ number: '-4' }, '请选择数量'],
  [{ customerAddressId: 803 }, '收货地址不存在'],
  [{ customerAddressId: 0 }, '请选择收货地址'],
  [{ productId: '51', number: '60', estateId: '' }, '请绑定房屋'],
  [{ productId: '9' }, '商品已下架'],
  [{ categoryTypeId: 9978, totalAmount: '100', receivableAmount: '183600' }, '报价已变更，请重新确认'],
  [{ categoryTypeId: 9978, totalAmount: '183600', receivableAmount: '0' }, '报价已变更，请重新确认'],
])('the server refuses an order with %j', async (change, message) => {
  const order = orderOf(await opened(CHAIR))!;
  expect(await send(new CreateOrderEvent({ ...order, ...change }))).toMatchObject({
    success: false,
    message,
  });
});
