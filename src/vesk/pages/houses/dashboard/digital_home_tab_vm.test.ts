import { waitFor } from '@testing-library/react';

import { fakeApp } from '@/platform/app/fake_app';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ConfirmServeFinishApi } from '@/vesk_im/api/serve_record_apis';
import { NotifyServerStatusChangedEvent } from '@/vesk_im/event/channel_event';
import { CommentRefreshEvent } from '@/vesk_webview/event/web_events';

import { withSandbox } from '../../../../../sandbox/testing';
import { UpdateEstateApi } from '../../../api/houses/estate_apis';
import { DeleteType, DigitalFriendDeleteApi } from '../../../api/houses/relative_apis';
import { SuperType } from '../../../api/services/service_list_apis';
import { Global } from '../../../config/global';
import { QueryEstateDetailEvent } from '../../../event/houses/estate_events';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';
import { DigitalHomeTabVM } from './digital_home_tab_vm';

const sandbox = withSandbox();
/** Fields that the server requires in every update. */
const FACTS = {
  ...{ provinceId: 330000, cityId: 330100, areaId: -2, housingEstate: '幸福里', houseStructure: 1 },
  ...{ insideArea: '89', roomNum: 3, hallNum: 2, kitchenNum: 1, bathroomNum: 2 },
};
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
jest.spyOn(ToastUtil, 'showPositiveToast').mockImplementation();

let model: DigitalHomeTabVM;
async function openAs(user: string) {
  jest.spyOn(Global, 'getLocalUserAccount').mockReturnValue(await sandbox.signIn(user));
  model = new DigitalHomeTabVM(701);
  jest.spyOn(model, 'checkNet').mockResolvedValue(false);
  await model.start();
}
afterEach(() => model.dispose());

test.each([
  ['fails to load', { status: 500 }],
  ['is missing in the reply', { status: 200, body: '{"code":1}' }],
])('a house whose record %s still shows its other parts, and a retry loads the record', async (_, fault) => {
  await sandbox.spoil({ path: '/app/estate/queryEstateDetail/*', times: 1, ...fault });
  await openAs('anna');
  const others = { idle: true, friendList: { length: 2 }, services: { size: 3 } };
  expect(model).toMatchObject({ ...others, data: null, title: '数字家' });
  await model.refresh();
  expect(model).toMatchObject({ ...others, title: '幸福里' });
});

test('a house opens even if some parts fail to load, and a pull to refresh loads them', async () => {
  await sandbox.spoil({ path: '/app/relative/listByEstateId', status: 500, times: 1 });
  await sandbox.spoil({ path: '/app/home/queryServeRecords', status: 500, times: 3 });
  await openAs('anna');
  expect(model).toMatchObject({ idle: true, friendList: [], membership: null });
  expect([model.failed.size, model.services.size]).toEqual([4, 0]);

  await model.refresh();
  expect(model).toMatchObject({ title: '幸福里', membership: { isOwner: true } });
  expect([model.failed.size, model.services.size]).toEqual([0, 3]);

  await sandbox.spoil({ path: '/app/*', status: 500 });
  model.refreshController.requestRefresh();
  await model.refresh();
  expect(model).toMatchObject({ idle: true, title: '幸福里', friendList: { length: 2 } });
  expect(model.refreshController.refreshStatus).not.toBe('refreshing');
});

test('an editor opens with the latest edit, or not at all if the reload fails', async () => {
  await openAs('anna');
  const change = async (address: string) => {
    const { success } = await new UpdateEstateApi().start({
      id: 701,
      address,
      area: '浙江省-杭州市',
      ...FACTS,
    });
    expect(success).toBe(true);
    VeskApplication.eventBus.fire(new QueryEstateDetailEvent());
    await waitFor(() => expect(model.isOutdated).toBe(true));
  };
  const DETAIL = '/app/estate/queryEstateDetail/*';
  await sandbox.spoil({ path: DETAIL, wayBack: 300 });
  const older = model.refresh();
  await change('1号');
  expect((await model.latest())?.address).toBe('1号');
  await older;

  await change('一号');
  void model.refresh();
  await waitFor(() => expect(model.isOutdated).toBe(false));
  expect(model.data!.address).toBe('一号');

  await sandbox.spoil({ path: DETAIL, status: 503 });
  await change('2号');
  expect(await model.latest()).toBeNull();
  await sandbox.spoil({ path: DETAIL });
  expect((await model.latest())?.address).toBe('2号');
});

test('returning to the app shows changes from another phone, and no errors while offline', async () => {
  await openAs('anna');
  const change = { id: 701, area: '浙江省-杭州市', ...FACTS };
  const comeBack = () => [true, false].forEach(it => fakeApp.bringToFront(it));
  await new UpdateEstateApi().start({ ...change, address: '1号' });
  comeBack();
  await waitFor(() => expect(model.data!.address).toBe('1号'));

  toast.mockClear();
  await new UpdateEstateApi().start({ ...change, address: '2号' });
  await sandbox.spoil({ path: '/app/*', status: 503 });
  comeBack();
  await waitFor(async () => expect(await sandbox.requests('queryEstateDetail')).toHaveLength(3));
  await sandbox.spoil({ path: '/app/*' });
  VeskApplication.eventBus.fire(new NetworkReturnedEvent());
  await waitFor(() => expect(model.data!.address).toBe('2号'));
  expect(toast).not.toHaveBeenCalled();
});

test('overlapping reloads show each service once', async () => {
  await openAs('anna');
  const body = JSON.stringify({ code: 1, data: [{ id: 1 }] });
  await sandbox.spoil({ path: '/app/home/queryServeRecords', status: 200, body });
  const reload = jest.spyOn(model, 'serviceRequest');
  for (const isRefresh of [true, false, true])
    VeskApplication.eventBus.fire(new CommentRefreshEvent(isRefresh));
  await waitFor(() => expect(reload).toHaveBeenCalledTimes(2));
  await Promise.all(reload.mock.results.map(it => it.value));
  expect([...model.services.values()].map(it => it.length)).toEqual([1, 1, 1]);
});

test('a service that the owner accepts in its chat gets its new status on the dashboard', async () => {
  await openAs('anna');
  const status = () => model.services.get(SuperType.construction)?.find(it => it.id === 5005)?.status;
  expect(status()).toBe(4);
  await new ConfirmServeFinishApi().start({ id: 5005 });
  VeskApplication.eventBus.fire(new NotifyServerStatusChangedEvent());
  await waitFor(() => expect(status()).toBe(2));
});

test('removing a relative twice sends one request', async () => {
  await openAs('anna');
  const remove = (id = model.friendList[1]!.id) => model.deleteFriendRequest(id, DeleteType.remove);
  expect(await Promise.all([remove(), remove(), remove(null)])).toEqual([true, false, false]);
  expect(await sandbox.requests('relative/delete')).toHaveLength(1);
  expect(model.friendList.map(it => it.relativeNickName)).toEqual(['安娜']);
});

test('removes the row of a relative who had already left the house', async () => {
  await openAs('anna');
  const { id } = model.friendList[1]!;
  await sandbox.signIn('ben');
  await new DigitalFriendDeleteApi().start({ relativeId: id!, estateId: 701, deleteType: DeleteType.leave });
  await sandbox.signIn('anna');
  expect(await model.deleteFriendRequest(id, DeleteType.remove)).toBe(false);
  expect(model.friendList.length).toBe(1);
});

test('a relative cannot remove others, and can leave the house even if the dashboard closes meanwhile', async () => {
  await openAs('ben');
  const { id, isOwner } = model.membership!;
  expect(isOwner).toBe(false);
  expect(await model.deleteFriendRequest(id, DeleteType.remove)).toBe(false);
  expect(toast).toHaveBeenLastCalledWith('仅有业主能操作');

  const fire = jest.spyOn(VeskApplication.eventBus, 'fire');
  const leaving = model.deleteFriendRequest(id, DeleteType.leave);
  model.dispose();
  expect(await leaving).toBe(true);
  expect(fire).toHaveBeenCalledWith(expect.any(RefreshMinePageEvent));
});
