import { waitFor } from '@testing-library/react';

import { LogUtil } from '@/platform/log_util';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import { UserUpdateEvent } from '@/vesk_im/event/connection_event';

import { withSandbox } from '../../../../../sandbox/testing';
import { DeleteType, DigitalFriendDeleteApi, DigitalFriendListApi } from '../../../api/houses/relative_apis';
import { Global } from '../../../config/global';
import { UserViewModel } from '../../../view_model/user_view_model';
import { MineViewModel } from './mine_view_model';

jest.mock('@/vesk_gio/vesk_event_tracker');

const sandbox = withSandbox();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const HOUSES = '/app/estate/queryEstates';
const STATUS = '/app/designerApply/getStatus';
const PROFILE = '/app/oauth/zentro/info';
let model: MineViewModel;

beforeAll(() => SpUtil.getInstance());
beforeEach(async () => {
  refusal.mockClear();
  await UserViewModel.instance.userLogin(await sandbox.signIn('anna'));
  model = new MineViewModel();
});
afterEach(() => model.dispose());

test.each([
  [HOUSES, { houses: false, invitation: true, profile: true, toasts: 1 }],
  [STATUS, { houses: true, invitation: false, profile: true, toasts: 0 }],
  [PROFILE, { houses: true, invitation: true, profile: false, toasts: 1 }],
])('shows the rest of the page when %s fails', async (path, expected) => {
  await sandbox.spoil({ path, status: 503 });
  await model.initData();
  expect([model.idle, model.isDesignerRegistered]).toEqual([true, false]);
  expect({
    houses: !!model.houseList?.length,
    invitation: !!model.settleInInfo?.jumpUrl,
    profile: !!model.personInfo,
    toasts: refusal.mock.calls.length,
  }).toEqual(expected);
});

test('retries the houses when the network is back after their request has failed', async () => {
  await sandbox.spoil({ path: HOUSES, status: 503 });
  await model.initData();
  await sandbox.spoil({ path: HOUSES });
  VeskApplication.eventBus.fire(new NetworkReturnedEvent());
  await waitFor(() => expect(model.houseList).not.toBeNull());
});

test('completes a refresh even if processing a reply throws', async () => {
  await model.initData();
  jest.spyOn(UserViewModel.instance, 'updateUserEntity').mockImplementationOnce(() => {
    throw new Error('The disk is full');
  });
  const log = jest.spyOn(LogUtil, 'e').mockImplementation();
  model.refreshController.requestRefresh();
  await model.refreshPage();
  expect(model.refreshController.refreshStatus).toBe('completed');
  expect(log).toHaveBeenCalledWith(expect.stringContaining('The disk is full'));
});

test('clears the data of the previous user, and drops late replies for that user', async () => {
  await model.initData();
  const ben = await sandbox.signIn('ben');
  await sandbox.signIn('anna');
  await sandbox.spoil({ path: '/app/*', delay: 300 });
  const late = model.refreshPage();
  await UserViewModel.instance.userLogin(ben);
  expect([model.houseList, model.personInfo, model.settleInInfo]).toEqual([null, null, null]);
  await late;
  expect([model.houseList, model.personInfo, model.settleInInfo]).toEqual([null, null, null]);
  expect(Global.getLocalUserAccount()).toMatchObject({ name: '本杰明', phone: '13800001002' });
});

test('takes over a new avatar from the chat SDK, but not an empty name', async () => {
  await model.initData();
  VeskApplication.eventBus.fire(new UserUpdateEvent('new.webp', ''));
  await new Promise(resolve => setTimeout(resolve));
  expect(Global.getLocalUserAccount()).toMatchObject({ name: '安娜', avatar: 'new.webp' });
  expect(model.personInfo?.avatar).toBe('new.webp');
});

test('scrolling down fades the title bar in, without rendering the page again', () => {
  const heard = jest.fn();
  model.addListener(heard);
  const before = model.refreshCount;
  const opacities = [0, 35, 70, 105, 130, 400, 35].map(offset => {
    model.onScroll(offset);
    return model.floatAppbarOpacity;
  });
  expect(opacities).toEqual([0, 0.5, 1, 1.5, 1.5, 1.5, 0.5]);
  expect([heard.mock.calls.length, model.refreshCount]).toEqual([5, before]);
});

test('removes a house from the list when the app returns to the foreground after its owner has removed the user', async () => {
  const ben = await sandbox.signIn('ben');
  await UserViewModel.instance.userLogin(ben);
  await model.initData();
  const shared = model.houseList!.find(it => it.housingEstate === '幸福里')!;

  await sandbox.signIn('anna');
  const estateId = shared.id!;
  const { result: relatives } = await new DigitalFriendListApi().start({ estateId });
  const { id } = relatives!.find(it => it.relativeBraskId === ben.id)!;
  await new DigitalFriendDeleteApi().start({ estateId, relativeId: id!, deleteType: DeleteType.remove });

  VeskBase.accessToken = ben.accessToken;
  document.dispatchEvent(new Event('visibilitychange'));
  await waitFor(() => expect(model.houseList!.map(it => it.id)).not.toContain(estateId));
});
