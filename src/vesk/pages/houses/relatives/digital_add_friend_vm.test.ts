import axios from 'axios';

import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { withSandbox } from '../../../../../sandbox/testing';
import { QueryEstateDetailEvent } from '../../../event/houses/estate_events';
import { DigitalAddFriendVM } from './digital_add_friend_vm';

const BEN = '13800001002';
const NOBODY = '13900000000';

const sandbox = withSandbox();
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
jest.spyOn(ToastUtil, 'showPositiveToast').mockImplementation();

async function open() {
  await sandbox.signIn('anna');
  const model = new DigitalAddFriendVM(702);
  await model.relationTypeRequest();
  model.chooseRelation(model.relationTypes[2]!);
  return model;
}

test('the hint to sign up belongs to the number in the field, even if a check is late or fails', async () => {
  const model = await open();
  await model.setPhone(NOBODY);
  await model.setPhone(NOBODY.slice(0, -1));
  expect(model).toMatchObject({ showRegTip: true, canAdd: false });

  await sandbox.spoil({ path: '/app/customer/checkPhone', delay: 300, times: 1 });
  const late = model.setPhone(NOBODY);
  await new Promise(resolve => setTimeout(resolve, 100));
  await Promise.all([late, model.setPhone(BEN)]);
  expect(model).toMatchObject({ showRegTip: false, canAdd: true });

  await model.setPhone(NOBODY);
  await sandbox.spoil({ path: '/app/customer/checkPhone', status: 500, times: 2 });
  await model.checkPhone();
  expect(model.showRegTip).toBe(true);
  await model.setPhone(BEN);
  expect(model.showRegTip).toBe(false);
});

test('a relative who signs up after the first check can be added', async () => {
  const model = await open();
  await model.setPhone(NOBODY);
  const post = (path: string, body: object) => axios.post(`${sandbox.url}/zentro/${path}`, body);
  const { data } = await post('sendCode', { phone: NOBODY });
  await post('login', { phone: NOBODY, code: /\d{4,}/.exec(data.text)![0] });

  await model.checkPhone();
  expect(model).toMatchObject({ showRegTip: false, canAdd: true });
  await model.checkPhone();
  expect(await sandbox.requests('customer/checkPhone')).toHaveLength(2);
});

test('adding a relative can be retried after a refusal, but not during a request or after a success', async () => {
  const model = await open();
  await model.setPhone('13800001001');
  expect(await model.relationAddRequest()).toBe(false);
  expect(toast).toHaveBeenLastCalledWith('不能添加自己为亲友');

  await model.setPhone(BEN);
  expect(await Promise.all([model.relationAddRequest(), model.relationAddRequest()])).toEqual([true, false]);
  expect(await model.relationAddRequest()).toBe(false);
  const requests = await sandbox.requests('relative/add');
  expect(requests).toHaveLength(2);
  expect(requests[1]!.body).toMatchObject({ phone: BEN, estateId: 702, relationType: 3 });
});

test('reloads the house if a retry finds that the relative was added although the reply got lost', async () => {
  const [lost, model] = [await open(), await open()];
  await Promise.all([lost.setPhone(BEN), model.setPhone(BEN)]);
  await lost.relationAddRequest();
  const reload = jest.fn();
  const stop = VeskApplication.eventBus.on(QueryEstateDetailEvent, reload);
  expect(await model.relationAddRequest()).toBe(false);
  expect(toast).toHaveBeenLastCalledWith('该亲友已在亲友团中');
  await new Promise(resolve => setTimeout(resolve));
  expect(reload).toHaveBeenCalledTimes(1);
  stop();
});
