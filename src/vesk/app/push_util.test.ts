import { device } from '@/platform/device/device';
import { Emitter } from '@/platform/emitter';
import { registerChannelHandler } from '@/platform/native/channel';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskJpush } from '@/vesk_push/vesk_jpush';
import { type PushInfoEntity, VeskPush } from '@/vesk_push/vesk_push';

import { withSandbox } from '../../../sandbox/testing';
import { Global } from '../config/global';
import { OnlineStatus, UserViewModel } from '../view_model/user_view_model';
import { PushUtil } from './push_util';

const sandbox = withSandbox();
const invoke = jest.fn((_method: string, args: unknown) => args);
const events = new Emitter<unknown>();
const user = UserViewModel.instance;
const bound = async () => (await sandbox.requests('bind/push')).map(it => new URL(it.url).search);

beforeAll(async () => {
  await SpUtil.getInstance();
  registerChannelHandler('jpush', { invoke, events });
  registerChannelHandler('growing_io', { invoke: () => null });
  registerChannelHandler('com.zentro.mcp.plugin/ZLoginPlugin', { invoke: () => true });
});
beforeEach(async () => {
  jest.replaceProperty(device, 'osType', 'android');
  await user.userLogin(await sandbox.signIn('anna'));
});
afterEach(async () => {
  await user.userLogout();
  jest.restoreAllMocks();
});

const answer = (info: PushInfoEntity) => jest.spyOn(VeskPush.instance, 'getPushInfo').mockResolvedValue(info);

test('sends the phone maker’s push token to the server once and URL-encoded', async () => {
  answer({ pushServerType: 3, equipmentCode: 'a+b/c=' });
  await PushUtil.bind();
  await PushUtil.bind();
  expect(await bound()).toEqual(['?pushServerType=3&equipmentCode=a%2Bb%2Fc%3D']);
  expect([Global.getJushAlias(), Global.getAndroidPushEquipmentCode()]).toEqual(['push_1001', 'a+b/c=']);
});

test('registers a new iPhone for notifications although the old one’s data was restored on it', async () => {
  jest.replaceProperty(device, 'osType', 'ios');
  const readId = jest.spyOn(device, 'readId');
  const bindings = () => invoke.mock.calls.filter(([method]) => method === 'setAlias').length;
  const before = bindings();
  for (const [phone, times] of [
    ['old', 1],
    ['old', 1],
    ['new', 2],
  ] as const) {
    readId.mockResolvedValue(phone);
    await PushUtil.bind();
    await Promise.resolve();
    expect([phone, bindings() - before]).toEqual([phone, times]);
    // As after a restart of the app.
    VeskJpush.instance.unInitJPush();
  }
});

test('drops a push token that arrives after the logout', async () => {
  jest.spyOn(VeskPush.instance, 'getPushInfo').mockImplementation(async () => {
    await user.userLogout();
    return { pushServerType: 3, equipmentCode: 'late' };
  });
  await PushUtil.bind();
  expect([await bound(), Global.getAndroidPushEquipmentCode()]).toEqual([[], '']);
});

test('removes a notification that arrives while the app is in the foreground', async () => {
  answer({ pushServerType: 99, equipmentCode: null });
  await PushUtil.bind();
  const message = { extras: { 'cn.jpush.android.NOTIFICATION_ID': 5 } };
  const receive = () => events.emit({ type: 'onReceiveNotification', message });
  user.onlineStatus = OnlineStatus.background;
  receive();
  expect(invoke).not.toHaveBeenCalledWith('clearNotification', expect.anything());
  user.onlineStatus = OnlineStatus.foreground;
  receive();
  expect(invoke).toHaveBeenCalledWith('clearNotification', { notificationId: 5 });
});
