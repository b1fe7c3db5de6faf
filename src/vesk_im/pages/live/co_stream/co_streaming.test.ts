import { hearing } from '@/platform/media/sound/hearing';
import { registerFarEnd } from '@/platform/native/channel';
import { TrtcBase } from '@/trtc_plugin/trtc_base';
import { TrtcUserVolume } from '@/trtc_plugin/trtc_event';
import { AppRoute } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { CanScrollRollLiveEvent } from '../../../event/live_event';
import { imContext } from '../../../im_context';
import { IMRtcManager } from '../../../utils/rtc/im_rtc_manager';
import { TrtcUtil } from '../../../utils/rtc/trtc_util';
import type { LiveRoom } from '../room/live_room';
import { ANCHOR, ANNA, pass, slowly, withPlayedRoom } from '../room/testing_room';
import { CoStreamFlow } from './co_stream_flow';
import { gridOf, playerHeight } from './stream_layout';

const { toast, world, enter, close, hear, fired, tracked } = withPlayedRoom();
const stack = VeskApplication.routeObserver;
const commands: string[] = [];
const register = jest.spyOn(TrtcBase, 'registerCallback').mockImplementation();
const microphone = jest.spyOn(TrtcUtil, 'requestMicPermission');
const isCalling = jest.spyOn(IMRtcManager.instance, 'isCalling', 'get');

let room: LiveRoom;
let flow: CoStreamFlow;

const service = () => register.mock.lastCall![0];
const routes = () => stack.routes.map(it => it.settings.name);
const signals = () =>
  world.sent.filter(it => it.content.action).map(({ content: it }) => `${it.type} ${it.action}`);
const canScroll = () => fired(CanScrollRollLiveEvent).at(-1)?.canScroll ?? true;

async function signal(action: number, sender = ANCHOR) {
  hear({ type: 'video-call', action }, { groupID: null, userID: sender, sender });
  await pass(50);
}
async function answer(accepts: boolean) {
  NavigatorUtils.removeRoute(stack.top!, accepts);
  await pass(50);
}
async function goOnAir() {
  await signal(0);
  await answer(true);
  service().onEnterRoom!(1);
}
function leave() {
  flow.dispose();
  close(room);
}

beforeAll(() => registerFarEnd('trtc_plugin', { invoke: method => void commands.push(method) }));
beforeEach(async () => {
  microphone.mockResolvedValue(true);
  isCalling.mockReturnValue(false);
  stack.pushAndClear(new AppRoute({ name: 'root', arguments: null }, undefined));
  const feed = NavigatorUtils.pushRoute('feed', () => null, {});
  room = enter();
  flow = new CoStreamFlow(room, () => stack.top === feed);
  flow.initListenEventBus();
  await pass();
  commands.length = 0;
});
afterEach(() => flow.dispose());

test('an application that does not arrive is none', async () => {
  world.refusal = 9512;
  void flow.apply();
  void flow.apply();
  await pass(50);
  expect([signals(), room.vm.isSelfApplicationMetting, canScroll()]).toEqual([
    ['apply-for-service 1'],
    false,
    true,
  ]);
  expect([toast.mock.calls, room.chat.msgList]).toEqual([[], []]);
});

test('a room that ends lets go of the feed and of its invitation', async () => {
  void room.chat.applicationMetting();
  await signal(0);
  expect([routes(), canScroll()]).toEqual([['root', 'feed', 'dialog'], false]);
  leave();
  await pass();
  expect([routes(), canScroll()]).toEqual([['root', 'feed'], true]);
});

test('a withdrawal closes the invitation and nothing else, and late copies open none', async () => {
  await signal(0, 'brask_1002');
  expect(routes()).toHaveLength(2);
  await signal(0);
  await signal(0);
  await answer(false);
  await signal(1);
  await signal(0);
  expect([routes(), signals()]).toEqual([['root', 'feed'], ['video-call 2']]);

  await pass(1000);
  await signal(0);
  expect(routes()).toHaveLength(3);
  for (const action of [1, 0, 1]) await signal(action);
  expect(routes()).toEqual(['root', 'feed']);
});

test.each([
  ['during a call', () => isCalling.mockReturnValue(true), ['video-call 2']],
  ['without the microphone', () => microphone.mockResolvedValue(false), []],
])('accepting %s takes nobody on the air', async (_, prepare, expected) => {
  prepare();
  await signal(0);
  await answer(true);
  expect([signals(), commands, room.vm.isConnecting]).toEqual([expected, [], false]);
});

test('an invitation that is withdrawn while the system asks for the microphone is over', async () => {
  microphone.mockReturnValue(slowly(3000, true));
  await signal(0);
  await answer(true);
  await signal(1);
  await pass(3000);
  expect([signals(), commands, room.vm.isConnecting]).toEqual([[], [], false]);
});

test('the user can go on the air after a visit to another room', async () => {
  close(enter(99));
  room.resume();
  await goOnAir();
  expect([room.vm.isConnecting, commands.at(-1)]).toEqual([true, 'startLocalAudio']);
});

test.each<[string, () => unknown, boolean]>([
  ['the anchor hangs up', () => signal(5), false],
  ['the user hangs up', () => Promise.all([flow.userHangUp(), answer(true)]), true],
  ['the room ends', leave, true],
  ['the service refuses the room', () => service().onEnterRoom!(-3301), true],
  ['the service puts the user out', () => service().onExitRoom!(2), true],
  ['a call takes the engine', () => TrtcUtil.instance.init({}), true],
])('when %s, the microphone is off, the clock stands and the feed moves', async (_, end, tellsAnchor) => {
  await goOnAir();
  const { onEnterRoom } = service();
  await pass(2000);
  // Nothing else may sound, or record.
  expect(hearing.isCalling).toBe(true);
  expect([commands.at(-1), imContext.isLiveConnecting, canScroll()]).toEqual([
    'startLocalAudio',
    true,
    false,
  ]);

  await end();
  onEnterRoom!(1);
  await pass(5000);
  expect(commands.slice(-2)).toEqual(['stopLocalAudio', 'exitRoom']);
  expect([imContext.isLiveConnecting, canScroll(), tracked('liveCallTime').length]).toEqual([false, true, 2]);
  expect(hearing.isCalling).toBe(false);
  expect(signals()).toEqual(['video-call 4', ...(tellsAnchor ? ['video-call 5'] : [])]);
});

test('a hang-up that overtakes the acceptance starts no clock', async () => {
  void room.screen.chooseAudioConnect();
  await pass();
  room.screen.hangUp();
  await pass(5000);
  expect([tracked('liveCall').length, tracked('liveCallTime')]).toEqual([1, []]);
});

test('the streams stand in their order, and the anchor alone can share a screen', async () => {
  const { screen, vm } = room;
  await goOnAir();
  for (const userId of [ANNA, 'A', ANCHOR, 'B', 'A']) service().onUserVideoAvailable!(userId, true);
  service().onUserSubStreamAvailable!('A', true);
  expect([screen.streamEntityList.map(it => it.userId), screen.subStream]).toEqual([
    [ANCHOR, 'B', 'A', ANNA],
    null,
  ]);

  service().onUserSubStreamAvailable!(ANCHOR, true);
  vm.set({ isNeedFullScreen: true });
  service().onUserSubStreamAvailable!(ANCHOR, false);
  expect([screen.subStream, vm.isNeedFullScreen]).toEqual([null, false]);

  hear({ type: 'message-connect-users', list: [{ userId: ANNA }, { userId: 'A' }] });
  service().onUserVoiceVolume!(
    TrtcUserVolume.listFrom([
      { userId: '', volume: 21 },
      { userId: 'A', volume: 20 },
    ]),
  );
  expect(vm.mettingUserList.map(it => it.isSpeaking)).toEqual([true, false]);
});

test('the pictures have their shapes', () => {
  expect(['21333]', '13]', '21', null].map(it => playerHeight(it, 375))).toEqual([492, 249, 1, 1]);
  const columns = (hasScreen: boolean) => [1, 2, 3, 4, 5].map(it => gridOf(it, hasScreen).columns);
  expect([columns(false), columns(true)]).toEqual([
    [1, 2, 2, 2, 1],
    [1, 2, 3, 2, 1],
  ]);
});
