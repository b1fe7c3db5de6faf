import { LoginStatusEnum } from '@/easy_im/entity/connection_entity';
import { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { MessageEntity } from '@/easy_im/entity/message_entity';
import { UserEntity } from '@/easy_im/entity/user_entity';
import { permissions } from '@/platform/device/permissions';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { AudioVideoActionType, AudioVideoSignalingEntity } from './entity/calls/audio_video_signaling_entity';
import { RtcActionType } from './entity/calls/call_entities';
import { ChatConversationEntity } from './entity/chat/chat_conversation_entity';
import { MediaType, RollLiveOnePageResEntity } from './entity/live/roll_live_entity';
import { AudioVideoSignalingEvent } from './event/audio_video_signaling_event';
import { UserUpdateEvent } from './event/connection_event';
import {
  CloseOrExitGroupEvent,
  ConversationListChangedEvent,
  ConversationListRefreshEvent,
  ImRedDotChangedEvent,
  ImServiceRedDotChangedEvent,
  NewConversationEvent,
  SyncServerEvent,
} from './event/conversation_event';
import { imContext, Role } from './im_context';
import { OTOCallViewModel } from './pages/calls/oto_call_view_model';
import type { ImRtcOTOCallArg } from './pages/calls/routes';
import { AppImClient } from './utils/im/app_im_client';
import { storeUnsent, loadUnsent } from './utils/im/unsent_messages';
import { VeskIM } from './vesk_im';
import { VeskIMApplication } from './vesk_im_application';

const im = VeskIM.instance;
const app = VeskIMApplication.instance;
const { eventBus, routeObserver } = VeskApplication;
const { loginManager, signalingManager, messageManager, userManager } = AppImClient.instance;

const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const hint = jest.spyOn(ToastUtil, 'show').mockImplementation();
const user = jest.spyOn(loginManager, 'getLoginUser');
const load = jest.spyOn(app, 'getConversationList');
const fired: object[] = [];
eventBus.on(Object, event => fired.push(event));

const settle = () => new Promise(resolve => setTimeout(resolve, 0));
const top = () => routeObserver.top?.settings.name ?? null;

beforeEach(() => {
  jest.clearAllMocks();
  fired.length = 0;
  user.mockResolvedValue('brask_1');
  load.mockResolvedValue([]);
  imContext.role = Role.customer;
  imContext.roleTypeList = [0];
  app.reset();
});

const host = {
  apiUrl: 'http://api/',
  h5Url: '',
  newH5Url: '',
  mediaHost: '',
  imAppId: 1,
  trtcAppId: 1,
  liveUrl: '',
  primaryColor: '#35C4C4',
};

test('does nothing before `init`, and ignores a second `init`', async () => {
  expect([await im.initIMSDK(0), await im.loginIM()]).toEqual([false, false]);
  expect(toast.mock.calls).toEqual([['请初始化IM组件后再试！'], ['请初始化IM组件后再试！']]);
  im.init(host);
  im.init({ ...host, apiUrl: 'http://other/' });
  expect(imContext.apiUrl).toBe('http://api/');
});

test('announces a changed profile, but does not store it while no user is signed in', async () => {
  im.updateVeskUserInfo({ nickName: 'Anna', faceUrl: 'a.webp' } as never);
  await settle();
  expect(imContext.nickName).toBeNull();
  expect(fired).toContainEqual(new UserUpdateEvent('a.webp', 'Anna'));
});

test('logs out again if a login succeeds after the user has logged out', async () => {
  let finishLogin = (_isSignedIn: boolean) => {};
  jest.spyOn(loginManager, 'getLoginStatus').mockResolvedValue(LoginStatusEnum.Logout);
  const logout = jest.spyOn(loginManager, 'logout').mockResolvedValue();
  const login = jest.spyOn(loginManager, 'login');
  login.mockImplementationOnce(() => new Promise(resolve => (finishLogin = resolve)));
  login.mockResolvedValue(true);
  const first = im.loginIM();
  await settle();
  await im.logoutIM();
  const next = im.loginIM();
  await settle();
  expect([login.mock.calls.length, logout.mock.calls.length]).toEqual([1, 1]);
  finishLogin(true);
  expect([await first, await next]).toEqual([false, true]);
  expect(logout).toHaveBeenCalledTimes(2);
  app.removeEventBusListener();
});

test('drops unsent messages for the next user, even if an open page has read them after the logout', async () => {
  await SpUtil.getInstance();
  const anna = { userId: 1, tid: 'brask_1', userSig: '', nickName: 'Anna', faceUrl: '', roleTypeList: [0] };
  im.setVeskIMUser(anna);
  const chat = 'c2c_brask_9';
  storeUnsent(chat, [MessageEntity.fromJson({ msgID: '1' })]);
  app.reset();
  expect(loadUnsent(chat)).toHaveLength(1);
  void SpUtil.clear();
  im.setVeskIMUser({ ...anna, userId: 2, tid: 'brask_2' });
  expect(loadUnsent(chat)).toEqual([]);
  im.setVeskIMUser(anna);
});

const call: ImRtcOTOCallArg = { roomId: 5, otherId: 'brask_2', otherName: 'Ben', otherFaceUrl: null };
const ring = (roomId: number) =>
  eventBus.fire(
    new AudioVideoSignalingEvent(
      AudioVideoSignalingEntity.fromJson({
        userId: 'brask_2',
        userName: '客服小唐',
        roomId,
        actionType: AudioVideoActionType.initiateCall,
      }),
      'brask_2',
    ),
  );

test('rings once and opens no live room while the user is in a call', async () => {
  const invite = jest.spyOn(signalingManager, 'invite').mockResolvedValue('1');
  const grant = jest.spyOn(permissions, 'request').mockResolvedValue(false);
  const report = jest.spyOn(OTOCallViewModel.instance, 'actionSendServer').mockResolvedValue(true);
  const known = UserEntity.fromJson({ nickName: 'Ben' });
  jest.spyOn(userManager, 'getUserInfo').mockResolvedValue(known);
  app.addEventBusListener();
  await im.enterOTOVideoLaunchPage(call);
  expect(report).toHaveBeenCalledWith(RtcActionType.CANCEL, 5);
  expect([top(), toast.mock.calls]).toEqual([null, [['请到“设置”中开启摄像头及麦克风权限']]]);
  grant.mockResolvedValue(true);

  user.mockResolvedValue(null);
  await im.enterOTOAudioLaunchPage(call);
  expect([top(), hint.mock.calls.at(-1)]).toEqual([null, ['会话初始化中,请稍后再试']]);
  user.mockResolvedValue('brask_1');

  const pageOf = (mediaType: MediaType) => RollLiveOnePageResEntity.fromJson({ list: [{ mediaType }] });
  const live = { index: 0, currentType: 0, typeList: [], fromRouteName: '' };
  await im.enterRollLive({ ...live, onePageData: pageOf(MediaType.live) });
  expect(top()).toBe('/live/rollLivePage');
  ring(5);
  ring(6);
  await settle();
  expect(top()).toBe('/im_rtc/otoVideoAnswerPage');
  ring(7);
  await settle();
  expect(routeObserver.top!.settings.arguments).toMatchObject({
    roomId: 5,
    otherId: 'brask_2',
    // The name from the user's profile, not the one that the caller's signal claims.
    otherName: 'Ben',
  });

  await im.enterRollLive({ ...live, onePageData: pageOf(MediaType.live) });
  expect(hint.mock.calls.at(-1)).toEqual(['音视频通话中，请先挂断再进入直播间~']);
  await im.enterRollLive({ ...live, onePageData: pageOf(MediaType.replay) });
  // A replay opens, but stays below the page of the incoming call.
  expect(routeObserver.routes.map(it => it.settings.name).slice(-2)).toEqual([
    '/live/rollLivePage',
    '/im_rtc/otoVideoAnswerPage',
  ]);

  OTOCallViewModel.instance.destroyInstance();
  await im.enterOTOVideoLaunchPage(call);
  expect(JSON.parse(invite.mock.calls[0]![0].data)).toMatchObject({
    type: 'signaling_message',
    callType: 'trc_imCall_video',
    roomId: 5,
  });
  app.removeEventBusListener();
});

describe('while the user is signed in', () => {
  beforeEach(() => app.addEventBusListener());
  afterEach(() => app.removeEventBusListener());

  test.each([
    ['the message service is down', () => load.mockRejectedValue(new Error('down'))],
    ['the platform refuses the request', () => load.mockResolvedValue(null)],
  ])('reports that the chats could not be loaded when %s', async (_, fail) => {
    fail();
    eventBus.fire(new SyncServerEvent(1));
    await settle();
    expect(app.syncStatus).toBe(2);
    expect(fired).toContainEqual(new ConversationListRefreshEvent());
  });

  test('retries a failed load of the chats when a message arrives', async () => {
    load.mockResolvedValueOnce(null);
    eventBus.fire(new SyncServerEvent(1));
    await settle();
    eventBus.fire(new ConversationListChangedEvent([ConversationEntity.fromJson({ userID: 'brask_2' })]));
    await settle();
    expect(load).toHaveBeenCalledTimes(2);
  });

  test.each([
    ['anchor-7', 0],
    ['serveGrabOrder', 0],
    ['brask_2', 1],
  ])('after a new chat with %s the list is loaded %i times', async (userID, times) => {
    eventBus.fire(new NewConversationEvent([ConversationEntity.fromJson({ userID })]));
    await settle();
    expect(load).toHaveBeenCalledTimes(times);
  });

  test.each([
    [2900, 1, true],
    [3000, 1, false],
    [100, 2, false],
  ])(
    '%i ms after an agent has accepted a customer, %i new chats count as read: %s',
    async (age, count, isRead) => {
      imContext.role = Role.staff;
      imContext.roleTypeList = [13];
      const read = jest.spyOn(messageManager, 'markMessageAsRead').mockResolvedValue();
      const row = ChatConversationEntity.fromJson({ imGroupId: 'g0' });
      jest.spyOn(app, 'getGroupConversationByGroupIdByApi').mockResolvedValue(row);
      const clock = jest.spyOn(Date, 'now').mockReturnValue(10_000);
      app.acceptTimes.set('g0', 10_000 - age);
      const chats = Array.from({ length: count }, (_, i) =>
        ConversationEntity.fromJson({ groupID: `g${i}` }),
      );
      eventBus.fire(new NewConversationEvent(chats));
      await settle();
      clock.mockRestore();
      expect([read.mock.calls.length, load.mock.calls.length]).toEqual(isRead ? [1, 0] : [0, 1]);
    },
  );

  test('sets the unread count to 0 when the last chat is removed', async () => {
    const row = ChatConversationEntity.fromJson({ imGroupId: 'g' });
    row.conversation = ConversationEntity.fromJson({ unreadCount: 3 });
    app.conversationList = [row];
    app.caculateUnreadNum();
    eventBus.fire(new CloseOrExitGroupEvent(null));
    eventBus.fire(new CloseOrExitGroupEvent('g'));
    await settle();
    const nums = fired.flatMap(it => (it instanceof ImRedDotChangedEvent ? it.num : []));
    expect(nums).toEqual([0, 3, 3, 0]);
  });

  test('counts an agent’s customer service chats separately', async () => {
    imContext.roleTypeList = [13];
    app.conversationList = [2, 1, null].map((businessType, i) => {
      const row = ChatConversationEntity.fromJson({ businessType });
      row.conversation = ConversationEntity.fromJson({ unreadCount: i + 1 });
      return row;
    });
    app.caculateUnreadNum();
    await settle();
    expect(fired).toContainEqual(new ImServiceRedDotChangedEvent(1, 5));
  });
});

test('all requests for the chats that are made during a load share one further load', async () => {
  load.mockRestore();
  const { conversationManager, groupManager } = AppImClient.instance;
  imContext.role = Role.staff;
  imContext.tid = 'brask_1';
  jest.spyOn(groupManager, 'getJoinedGroupList').mockResolvedValue([]);
  let chats = 0;
  const ask = jest
    .spyOn(conversationManager, 'getConversationList')
    .mockImplementation(async () => [ConversationEntity.fromJson({ userID: `brask_${++chats}` })]);
  const first = app.getConversationList();
  await Promise.resolve();
  const later = await Promise.all(Array.from({ length: 50 }, () => app.getConversationList()));
  expect((await first)![0]!.userId).toBe('brask_1');
  expect(new Set(later.map(it => it![0]!.userId))).toEqual(new Set(['brask_2']));
  expect(ask).toHaveBeenCalledTimes(2);
});
