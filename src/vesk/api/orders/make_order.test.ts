import { gatewayTimeout, loseReply, withSandbox } from '../../../../sandbox/testing';
import { CreateOrderEvent } from '../../event/orders/order_events';
import { makeOrder } from './make_order';
import { CreateOrderApi } from './order_apis';

const sandbox = withSandbox();

test('after a lost reply, a retry pays the order created then, and not an older one like it', async () => {
  await sandbox.signIn('anna');
  const chairs = { categoryTypeId: 3, productId: '41', number: '4', estateId: '701', customerAddressId: 801 };
  const order = async () => (await makeOrder(new CreateOrderEvent(chairs))).result?.id;
  const first = (await order())!;

  await sandbox.spoil({ path: '/app/order/createAppOrder', status: 500, times: 1 });
  expect(await order()).toBeUndefined();
  expect(await order()).toBe(first + 1);

  loseReply(CreateOrderApi);
  expect(await order()).toBeUndefined();
  expect(await order()).toBe(first + 2);
  expect(await order()).toBe(first + 3);

  loseReply(CreateOrderApi, gatewayTimeout());
  expect(await order()).toBeUndefined();
  expect(await order()).toBe(first + 4);
});
