/*
 * Tests accepting customers and keeping the queue size up to date, against the sandbox instead of
 * a real service. `barOf` signs a user in and starts a model for them, and each model is disposed
 * after its test.
 */
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { withSandbox } from '../../../../../sandbox/testing';
import { CustomerQueueSizeChangedEvent } from '../../../event/conversation_event';
import { VeskIMApplication } from '../../../vesk_im_application';
import { QueueSizeViewModel } from './queue_size_view_model';

const sandbox = withSandbox();
/**
 * Replaces the toast with a stub that records its messages, by which the tests recognise a
 * refusal.
 */
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const models: QueueSizeViewModel[] = [];

async function barOf(user: string) {
  await sandbox.signIn(user);
  const model = new QueueSizeViewModel();
  models.push(model);
  await model.start();
  return model;
}

// `splice(0)` empties the shared array as it returns the models, so none is disposed twice.
afterEach(() => models.splice(0).forEach(it => it.dispose()));

test('a double tap accepts one customer, and two agents cannot accept the same customer', async () => {
  const first = await barOf('staff');
  expect(first.queueSize).toBe(2);
  // Both calls start before either has finished, yet the queue drops from 2 to 1, not to 0.
  await Promise.all([first.customerAccept(), first.customerAccept()]);
  expect([first.queueSize, first.isCustomerAccepting]).toEqual([1, true]);

  // Both models load before either accepts, so `late` still counts the customer whom `second` then
  // takes.
  const [second, late] = [await barOf('agent'), await barOf('agent')];
  await second.customerAccept();
  await late.customerAccept();
  expect([late.queueSize, late.isCustomerAccepting]).toEqual([0, false]);
  expect(refusal).toHaveBeenLastCalledWith('当前没有排队的客户');
  expect([...VeskIMApplication.instance.acceptTimes.keys()]).toEqual(['trv_1101_2_13', 'trv_1102_2_13']);
});

test('the queue size from a notice stays when an older request is answered late or a later one is refused', async () => {
  const model = await barOf('staff');
  // Not awaited yet: the notice with 7 has to arrive while this request is under way.
  const answer = model.getQueueSize();
  VeskApplication.eventBus.fire(new CustomerQueueSizeChangedEvent(7));
  await answer;
  // The same model now asks on behalf of a user who is refused, which must leave the 7 untouched.
  await sandbox.signIn('designer');
  await model.getQueueSize();
  expect(refusal).toHaveBeenLastCalledWith('仅客服可以接单');
  expect(model.queueSize).toBe(7);
});
