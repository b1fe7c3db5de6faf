import type { default as Geolocation } from '@react-native-community/geolocation';
import { requireOptionalNativeModule } from 'expo';
import { getCurrentPositionAsync } from 'expo-location';
import { createElement } from 'react';
import { Platform } from 'react-native';
import { create } from 'react-test-renderer';

import { registerChannelHandlers } from '@/channels/register_channel_handlers';
import { EzvizCameraView } from '@/ezviz_plugin/ezviz_camera_view';
import { location } from '@/platform/device/location';
import { EventChannel, MethodChannel, MissingChannelHandlerError } from '@/platform/native/channel';
import { TrtcBase } from '@/trtc_plugin/trtc_base';
import { TrtcRoom, TrtcScene } from '@/trtc_plugin/trtc_room';
import { SignIn } from '@/vesk/app/sign_in';
import { settings } from '@/vesk/config/settings';
import { SharePlatform, ShareUtil } from '@/vesk/utils/share/share_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { imContext } from '@/vesk_im/im_context';
import { ImErrorUtil } from '@/vesk_im/utils/error_util';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskIMApplication } from '@/vesk_im/vesk_im_application';

import { until } from './until';

jest.mock('expo', () => ({
  ...jest.requireActual<object>('expo'),
  requireOptionalNativeModule: jest.fn(() => null),
}));
jest.mock('expo-location', () => ({ Accuracy: {}, getCurrentPositionAsync: jest.fn() }));

test('fakes no vendor SDK in a build without a sandbox, but keeps the channels that the app implements itself', async () => {
  delete process.env.EXPO_PUBLIC_SANDBOX;
  registerChannelHandlers(settings);
  const payment = new MethodChannel('com.terravo.wechat').invoke('pay');
  await expect(payment).rejects.toBeInstanceOf(MissingChannelHandlerError);
  await expect(new MethodChannel('unique_code').invoke('getUniqueCode')).resolves.toBeNull();
});

test('reports a missing SDK only for a feature that the user has chosen', async () => {
  const said = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
  const told = jest.spyOn(ToastUtil, 'show').mockImplementation();
  jest.spyOn(console, 'log').mockImplementation();
  const camera = { accessToken: '', appKey: '', deviceSerial: '', loadingWidget: null };
  const page = create(createElement(EzvizCameraView, camera));
  await until(() => JSON.stringify(page.toJSON()).includes('刷新重试'), 'the offer to try again');
  page.unmount();

  const missing = new MissingChannelHandlerError('easy_im');
  ImErrorUtil.handleOwnException(missing);
  expect(said).not.toHaveBeenCalled();
  imContext.isInit = true;
  await VeskIM.instance.enterCustomerServiceConversation();
  expect(said).toHaveBeenLastCalledWith('聊天功能暂不可用');
  await VeskIM.instance.loginIM();
  await until(() => VeskIMApplication.instance.hasNeverLoaded, 'the end of the wait for the chats');
  const entered = jest.fn();
  TrtcBase.registerCallback({ onEnterRoom: entered });
  await expect(TrtcRoom.enterRoom(1, '', '', 5, TrtcScene.call)).rejects.toBeInstanceOf(
    MissingChannelHandlerError,
  );
  expect(entered).toHaveBeenCalledWith(-1);
  await SignIn.run();
  expect(said).toHaveBeenLastCalledWith('登录失败，请稍后重试');
  await ShareUtil.instance.share(SharePlatform.sina, { url: '', thumb: '', title: '', description: null });
  expect(told).toHaveBeenLastCalledWith('微博未安装');
});

test("passes the events that a native SDK has queued to the channel's first listener", () => {
  const kept = [{ type: 'onOpenNotification' }];
  const module = {
    invoke: jest.fn(async () => null),
    addListener: (_: string, tell: (event: object) => void) =>
      kept.splice(0).forEach(value => tell({ value })),
  };
  jest.mocked(requireOptionalNativeModule).mockReturnValueOnce(module as never);
  void new MethodChannel('some_push').invoke('setup');
  expect(module.invoke).toHaveBeenCalledWith('setup', {});
  const heard = jest.fn();
  new EventChannel('some_push').listen(heard);
  expect(heard.mock.calls).toEqual([[{ type: 'onOpenNotification' }]]);
});

const onAndroid = Platform.OS === 'android' ? test : test.skip;

// Without Google's services expo-location may never answer: LocationHelpers.kt, requestSingleLocation.
onAndroid("finds the location on Android without Google's services", async () => {
  jest.mocked(getCurrentPositionAsync).mockReturnValue(new Promise(() => {}));
  const { default: geolocation } = jest.requireMock<{ default: typeof Geolocation }>(
    '@react-native-community/geolocation',
  );
  const find = jest.spyOn(geolocation, 'getCurrentPosition');
  find.mockImplementationOnce(async (_, fail) => fail?.({ message: 'Location request timed out' } as never));
  await expect(location.find()).resolves.toEqual({ latitude: 30.2, longitude: 120.1 });
  expect(find.mock.calls.map(([, , options]) => options?.enableHighAccuracy)).toEqual([false, true]);
});
