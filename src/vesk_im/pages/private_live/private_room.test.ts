/*
 * Runs a real `PrivateRoom` against a fake native channel: `engine` records the commands that the
 * room sends, and `events` carries the engine's callbacks back to it. Server, permission, group
 * and user replies are mocked, and the clock moves only through `pass`. A test usually calls
 * `enter`, then reports something with `tell` or `fire`, and checks the room's state, the recorded
 * commands and `onEnd`. The engine's owner and the call state live in singletons, so the hooks
 * reset them around each test.
 */
import { MessageEntity } from '@/easy_im/entity/message_entity';
import { type MessageNode, TextMessageNode } from '@/easy_im/entity/message_node';
import { Emitter } from '@/platform/emitter';
import { hearing } from '@/platform/media/sound/hearing';
import { registerChannelHandler } from '@/platform/native/channel';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { LiveIsLivingApi } from '../../api/live_is_living_api';
import { ConnectAllScreenEvent, PrivateAnchorOffEvent } from '../../event/live_event';
import { imContext } from '../../im_context';
import { AppImClient } from '../../utils/im/app_im_client';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import { TrtcUtil } from '../../utils/rtc/trtc_util';
import { customNode } from '../live/room/live_im';
import { PrivateLivePage } from './private_live_page';
import { PrivateRoom } from './private_room';

/**
 * The numbers have different lengths on purpose: sorted as text, 'brask_1001' comes before
 * 'brask_999', but by number it comes after it.
 */
const [ANNA, BEN, CARL, HOST] = ['brask_1001', 'brask_1002', 'brask_999', 'brask_3'];
const ARG = {
  groupId: 'g',
  userId: null,
  hostTencentId: HOST,
  hostName: '林屿',
  hostJobName: '设计师',
  roomId: 7,
  fromDialog: '0',
  goBackPath: '',
};

const events = new Emitter<unknown>();
const engine = jest.fn();
const onEnd = jest.fn();
const { groupManager, userManager, messageManager } = AppImClient.instance;
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const living = jest.spyOn(LiveIsLivingApi.prototype, 'start');
const permission = jest.spyOn(TrtcUtil, 'requestTrtcPermission');
const markRead = jest.spyOn(messageManager, 'markMessageAsRead').mockResolvedValue(undefined as never);
/**
 * Even with 0 ms this lets pending promise callbacks run, so mocked replies have arrived when it
 * returns.
 */
const pass = (time = 0) => jest.advanceTimersByTimeAsync(time);
/**
 * The arguments of each recorded call of one engine method, oldest first.
 */
const commands = (name: string) => engine.mock.calls.filter(([it]) => it === name).map(([, args]) => args);
let room: PrivateRoom;

async function tell(name: string, values: object) {
  events.emit({ method: { name, ...values } });
  await pass();
}

async function fire(event: object) {
  VeskApplication.eventBus.fire(event);
  await pass();
}

/**
 * The order matters: `initData` has to finish first, because the room registers its callbacks only
 * after the server check and the permission prompt. The fake engine never answers by itself, so
 * the success, a result above 0, is reported by hand.
 */
async function enter() {
  await room.initData();
  await tell('onEnterRoom', { result: 1 });
}

const camera = (userId: string, available: boolean) => tell('onUserVideoAvailable', { userId, available });
const leave = (userId: string) => tell('onRemoteUserLeaveRoom', { userId, reason: 0 });

beforeAll(() => {
  jest.useFakeTimers({ doNotFake: ['queueMicrotask', 'nextTick'] });
  registerChannelHandler('trtc_plugin', { invoke: engine, events });
  imContext.tid = ANNA;
  jest.spyOn(userManager, 'getUserInfo').mockImplementation(async id => ({ faceUrl: `${id}.png` }) as never);
  jest
    .spyOn(groupManager, 'getGroupMemberList')
    .mockResolvedValue([BEN, ANNA, HOST, CARL].map(userID => ({ userID })) as never);
});
beforeEach(() => {
  // Clears the recorded calls but keeps the mock implementations. A reply that one test has set
  // would therefore reach the next one, which is why the server and permission replies are set
  // again here.
  jest.clearAllMocks();
  living.mockResolvedValue({ success: true, result: { living: true } } as never);
  permission.mockResolvedValue(true);
  IMRtcManager.instance.roomId = null;
  room = new PrivateRoom(ARG, onEnd);
});
afterEach(async () => {
  // Gives up the engine and cancels a waiting retry; otherwise the next room would meet an engine
  // that still belongs to this one.
  room.dispose();
  await pass();
});

test.each([
  ['the room is closed', { living: false }, true, [['notLiving']]],
  ['the user refuses a permission', { living: true }, false, [['noPermission']]],
  ['the server does not answer', null, true, []],
])('does not enter the room when %s', async (_, result, isAllowed, ends) => {
  // A null result is the unanswered request: the room only schedules a retry, so neither `onEnd`
  // nor the engine is called. In the closed case the avatar arrives at once, so the wait for it
  // needs no clock.
  living.mockResolvedValue({ success: !!result, result } as never);
  permission.mockResolvedValue(isAllowed);
  await room.initData();
  expect([onEnd.mock.calls, engine.mock.calls]).toEqual([ends, []]);
});

test('enters the room after a retry when the first request to the server fails', async () => {
  // Only the first request fails; the retry after 3000 ms gets the reply from `beforeEach`, in
  // which the live is on.
  living.mockResolvedValueOnce({ success: false, result: null } as never);
  await room.initData();
  await pass(3000);
  expect(commands('enterRoom')).toHaveLength(1);
});

test('does not enter when the user hangs up during the permission prompt', async () => {
  // Hangs up first and then still grants the permission, so only the second `isOver` check can
  // stop the entry. Nor is `exitRoom` sent, since the room does not own the engine yet.
  permission.mockImplementation(async () => (room.hangUp(), true));
  await room.initData();
  expect(engine).not.toHaveBeenCalled();
});

test('shows an error and keeps the microphone off when entering fails', async () => {
  await room.initData();
  await tell('onEnterRoom', { result: -3301 });
  expect(toast).toHaveBeenCalledWith('进入房间失败，错误码-3301');
  expect([room.isEnterRoom, commands('startLocalAudio')]).toEqual([false, []]);
});

test('the colour of the user’s marks on the shared screen is their index among the group’s members, sorted by id, without the host', async () => {
  await enter();
  await tell('onRemoteUserEnterRoom', { userId: HOST });
  // Without the host the numbers sort to 999, 1001, 1002, which gives the user index 1. Sorting as
  // text would give 0, and counting the host would give 2.
  expect(room.people.remarkColorTag).toBe(1);
  expect(room.people.members).toMatchObject([{ userId: ANNA, headImg: `${ANNA}.png` }]);
});

// A group id in the event decides alone; the user id is compared only when there is none. The last
// column is the expected number of both `onEnd` calls and `exitRoom` commands.
test.each([
  ['closes when the live of its group stops', null, 'g', true, 1],
  ['closes when the live of its host stops', HOST, null, true, 1],
  ['closes when the user is signed out', null, null, true, 1],
  ['stays open when the live of another group stops', null, 'h', true, 0],
  ['stays open when another designer stops', 'brask_4', null, true, 0],
  ['stays open when a live starts', null, 'g', false, 0],
])('%s', async (_, userId, groupId, stopped, ends) => {
  await enter();
  await fire(new PrivateAnchorOffEvent(userId, groupId, stopped));
  expect([onEnd.mock.calls.length, commands('exitRoom').length]).toEqual([ends, ends]);
});

test('shows one member’s camera at a time, and lets the user switch the own camera on only while all others are off', async () => {
  const switchOn = async () => {
    room.chat.toggle('isOpenVideo');
    await pass();
    return [room.chat.isOpenVideo, room.isLocalSteam];
  };
  await enter();
  // The first camera is shown and the others queue behind it in this order.
  for (const id of [BEN, CARL, 'brask_5']) await camera(id, true);
  expect(await switchOn()).toEqual([false, false]);
  expect(toast).toHaveBeenLastCalledWith('设计师与其他用户视频中,请稍后');

  // A member who leaves hands the view to the next in the queue, whereas one who only switches the
  // camera off leaves it empty. The user's own camera depends on the whole queue, so it stays
  // blocked until 'brask_5' has gone as well.
  await leave(BEN);
  expect(room.people.videoConnectedUserId).toBe(CARL);
  await camera(CARL, false);
  expect(room.people.videoConnectedUserId).toBeNull();
  await leave('brask_5');
  expect(await switchOn()).toEqual([true, true]);
});

test('leaves full screen and marking mode when the host stops sharing the screen', async () => {
  const state = () => [room.isFullScreen, room.chat.isCanRemark];
  await enter();
  // Has to come before `changeScreen`, which refuses full screen while the host shares nothing.
  await tell('onUserSubStreamAvailable', { userId: HOST, available: true });
  room.changeScreen(new ConnectAllScreenEvent(true));
  // The end of another member's stream must not touch the host's sharing.
  await tell('onUserSubStreamAvailable', { userId: BEN, available: false });
  expect(state()).toEqual([true, true]);
  await tell('onUserSubStreamAvailable', { userId: HOST, available: false });
  expect(state()).toEqual([false, false]);
});

test('a call takes over the real-time engine, and the room is entered again after it', async () => {
  const call = {};
  await enter();
  expect(hearing.isCalling).toBe(true);
  // Set before the engine changes hands, so that each check, one per second, finds the call and
  // waits. With null here the room would take the engine back during the call.
  IMRtcManager.instance.roomId = 5;
  TrtcUtil.instance.init(call);
  expect(hearing.isCalling).toBe(false);
  engine.mockClear();
  // Switches the microphone off while the call has the engine. The room only stores this, and the
  // new entry applies it by not starting the audio.
  room.chat.toggle('isOpenAuido');
  await pass(5000);
  expect(engine).not.toHaveBeenCalled();

  IMRtcManager.instance.roomId = null;
  TrtcUtil.instance.unInit(call);
  await pass(1000);
  await tell('onEnterRoom', { result: 1 });
  expect([room.isEnterRoom, commands('startLocalAudio')]).toEqual([true, []]);
});

test.each([
  ['during a call', 5, '7'],
  ['with an id that is not a number', null, '7a'],
])('opens no room %s', (_, call, roomId) => {
  const push = jest.spyOn(NavigatorUtils, 'push');
  IMRtcManager.instance.roomId = call;
  PrivateLivePage.enterPrivatePage({ ...ARG, roomId });
  // Only the call is explained to the user by a toast.
  expect([push.mock.calls.length, toast.mock.calls.length]).toEqual([0, call ? 1 : 0]);
});

// Upright, 160 of 320 gives dx 0.5, 45 of 180 gives dy 0.25, and the ratio is 180 / 320 = 0.5625.
// On a turned picture dx runs down the height and dy from right to left: the same mark lies at
// left 400 × (1 − 0.25) = 300 and top 800 × 0.5 = 400.
test('sends the position of a mark on the shared screen relative to its size, at most once in three seconds', async () => {
  const upright = { width: 320, height: 180, isTurned: false };
  room.marks.mark(160, 45, upright, 2);
  await pass(2999);
  // One millisecond too early, so it is dropped and the first mark keeps its place.
  room.marks.mark(1, 1, upright, 2);
  expect(room.marks.placeIn({ width: 400, height: 800, isTurned: true })).toEqual({ left: 300, top: 400 });
  await pass(1);
  room.marks.mark(0, 0, { width: 375, height: 812, isTurned: true }, null);
  await pass();
  expect(commands('sendCustomCmdMsg')).toEqual([
    { userId: ANNA, dx: '0.5000', dy: '0.2500', colorTag: 2, aspectRatio: '0.5625' },
    { userId: ANNA, dx: '0.0000', dy: '1.0000', colorTag: null, aspectRatio: '0.4618' },
  ]);
});

test('shows only the messages of its own chat, no revoked picture, and the names of files and voices', () => {
  const { chat } = room;
  // Sends a message through JSON as if it had arrived; by default it comes from the host in the
  // room's own group, and `fields` overrides that.
  const hear = (node: MessageNode, fields = {}) => {
    const message = { groupID: 'g', sender: HOST, elemType: node.nodeType, node: node.toJson(), ...fields };
    chat.onNewMessage(MessageEntity.fromJson(message));
  };
  const picture = (fileUrl: string) => customNode({ type: 'img_message', fileUrl });
  hear(TextMessageNode.of('别处'), { groupID: 'h' });
  hear(TextMessageNode.of('私聊'), { groupID: null, userID: BEN });
  hear(customNode({ type: 'evaluation' }));
  hear(TextMessageNode.of('您好'));
  hear(picture('https://a/1.png'), { msgID: '1', sender: BEN });
  hear(picture('https://a/2.png'));
  hear(picture('file:///secret.png'));
  for (const type of ['file_message', 'sound_message']) hear(customNode({ type, fileUrl: 'https://a/3' }));
  chat.onMessageRevoked('1');

  const texts = chat.messageList.map((_, index) => chat.handlerMessageDataForIndex(index));
  // Six of nine messages remain: those of the other group and the private chat and the evaluation
  // are missing. A picture with a web address has no text, while the one with a file address shows
  // only its name.
  expect(texts).toEqual(['您好', '', '', '[图片]', '[文件]', '[语音]']);
  expect([markRead.mock.calls.length, chat.handlerIsAnchor(0), chat.handlerIsAnchor(1)]).toEqual([
    6,
    true,
    false,
  ]);
  // Leaves out the revoked picture and the one with a file address.
  expect(chat.getImageList()).toEqual(['https://a/2.png']);
});
