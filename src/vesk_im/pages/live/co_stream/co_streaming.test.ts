/*
 * Runs the co-streaming flow of a live room from an invitation or a request to its end, without a
 * server or the TRTC engine. Before each test, a room is entered above a fresh `root` and `feed`,
 * and a `CoStreamFlow` starts to listen. A test then plays the other side: it sends the anchor's
 * signals, answers the dialog on top and calls the TRTC callback by hand. The checks read what
 * comes out: sent messages, the route stack, plugin commands, scroll events and tracked events.
 */
import { hearing } from '@/platform/media/sound/hearing';
import { registerChannelHandler } from '@/platform/native/channel';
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
import { ANCHOR, ANNA, pass, slowly, withFakeRoom } from '../room/testing_room';
import { CoStreamFlow } from './co_stream_flow';
import { gridOf, playerHeight } from './stream_layout';

const { toast, world, enter, close, hear, fired, tracked } = withFakeRoom();
const stack = VeskApplication.routeObserver;
const commands: string[] = [];
/**
 * Stubbed to do nothing but record, so no TRTC event comes by itself and `service` can hand the
 * registered callback to a test.
 */
const register = jest.spyOn(TrtcBase, 'registerCallback').mockImplementation();
const microphone = jest.spyOn(TrtcUtil, 'requestMicPermission');
const isCalling = jest.spyOn(IMRtcManager.instance, 'isCalling', 'get');

let room: LiveRoom;
let flow: CoStreamFlow;

/**
 * The callback registered last. It throws if nothing has been registered yet, so read it after the
 * user has accepted.
 */
const service = () => register.mock.lastCall![0];
const routes = () => stack.routes.map(it => it.settings.name);
/**
 * Each sent message as its type and action, such as `video-call 2` for a refusal. Messages with no
 * action, or with action 0, are left out.
 */
const signals = () =>
  world.sent.filter(it => it.content.action).map(({ content: it }) => `${it.type} ${it.action}`);
/**
 * The latest scroll event decides. If none has been fired, the feed counts as unlocked.
 */
const canScroll = () => fired(CanScrollRollLiveEvent).at(-1)?.canScroll ?? true;

/**
 * In these tests the anchor sends 0 to invite, 1 to withdraw the invitation and 5 to hang up.
 */
async function signal(action: number, sender = ANCHOR) {
  hear({ type: 'video-call', action }, { groupID: null, userID: sender, sender });
  await pass(50);
}
/**
 * Closes whichever route is on top with the answer as its result, so the dialog must be open and
 * uppermost.
 */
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

// Keeps the name of each plugin command in order and drops its arguments.
beforeAll(() => registerChannelHandler('trtc_plugin', { invoke: method => void commands.push(method) }));
beforeEach(async () => {
  // Some tests override these two mocks, so the permission and the idle call state are set again
  // each time.
  microphone.mockResolvedValue(true);
  isCalling.mockReturnValue(false);
  stack.pushAndClear(new AppRoute({ name: 'root', arguments: null }, undefined));
  const feed = NavigatorUtils.pushRoute('feed', () => null, {});
  room = enter();
  flow = new CoStreamFlow(room, () => feed);
  flow.initListenEventBus();
  await pass();
  // Emptied last, so commands sent during the setup don't count, and in place, because the channel
  // handler pushes to this same array.
  commands.length = 0;
});
afterEach(() => flow.dispose());

test('takes the user out of the queue when the request to co-stream does not arrive', async () => {
  world.refusal = 9512;
  void flow.apply();
  // The second request comes while the first is still pending and must not send another message.
  void flow.apply();
  await pass(50);
  expect([signals(), room.vm.isSelfApplicationMetting, canScroll()]).toEqual([
    ['apply-for-service 1'],
    false,
    true,
  ]);
  expect([toast.mock.calls, room.chat.msgList]).toEqual([[], []]);
});

test('unlocks the feed and closes the invitation when the room closes', async () => {
  void room.chat.applicationMetting();
  await signal(0);
  expect([routes(), canScroll()]).toEqual([['root', 'feed', 'dialog'], false]);
  leave();
  await pass();
  expect([routes(), canScroll()]).toEqual([['root', 'feed'], true]);
});

test('shows an invitation above the shop, but not above another page', async () => {
  NavigatorUtils.pushRoute('shop', () => null, { seeThrough: true });
  await signal(0);
  expect(routes()).toEqual(['root', 'feed', 'shop', 'dialog']);
  await answer(false);
  // An invitation soon after an answer is dropped as a late duplicate. Without this wait, the
  // missing dialog above `product` would prove nothing about the page.
  await pass(1000);
  NavigatorUtils.pushRoute('product', () => null, {});
  await signal(0);
  expect(routes()).toEqual(['root', 'feed', 'shop', 'product']);
});

test('when the anchor withdraws an invitation, closes its dialog and no other page, and ignores late duplicates', async () => {
  await signal(0, 'brask_1002');
  expect(routes()).toHaveLength(2);
  // Two invitations in a row open one dialog, so one answer gives one refusal. The withdrawal and
  // the invitation after it come within about 100 ms of that answer and change nothing.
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
  ['during a call', () => isCalling.mockReturnValue(true)],
  ['without access to the microphone', () => microphone.mockResolvedValue(false)],
])('leaves the queue and does not co-stream when the user accepts %s', async (_, prepare) => {
  prepare();
  // Puts the user in the queue first, so that the last check can show that the refusal also
  // removes them.
  room.vm.addDataToWaitingQueueUserIds();
  await signal(0);
  await answer(true);
  expect([signals(), commands, room.vm.isConnecting]).toEqual([['video-call 2'], [], false]);
  expect([room.vm.isSelfApplicationMetting, canScroll()]).toEqual([false, true]);
});

test('does not start to co-stream when the anchor withdraws the invitation during the prompt for the microphone', async () => {
  // The permission is granted after 3000 ms, which leaves time for the withdrawal. The user then
  // sends neither an acceptance nor a refusal.
  microphone.mockReturnValue(slowly(3000, true));
  await signal(0);
  await answer(true);
  await signal(1);
  await pass(3000);
  expect([signals(), commands, room.vm.isConnecting]).toEqual([[], [], false]);
});

test('lets the user co-stream after a visit to another room', async () => {
  close(enter(99));
  room.resume();
  await goOnAir();
  expect([room.vm.isConnecting, commands.at(-1)]).toEqual([true, 'startLocalAudio']);
});

// Each row has a way to end, and whether the user must tell the anchor, which is needless only
// when the anchor hung up. For the user's own hang-up, `Promise.all` starts it and gives the
// answer without waiting in between, since the hang-up can't finish until it is answered.
test.each<[string, () => unknown, boolean]>([
  ['the anchor hangs up', () => signal(5), false],
  ['the user hangs up', () => Promise.all([flow.userHangUp(), answer(true)]), true],
  ['the room ends', leave, true],
  ['the TRTC service refuses the user', () => service().onEnterRoom!(-3301), true],
  ['the TRTC service removes the user from the room', () => service().onExitRoom!(2), true],
  ['a call takes over the TRTC engine', () => TrtcUtil.instance.init({}), true],
])('stops the microphone and the timer, and unlocks the feed, when %s', async (_, end, tellsAnchor) => {
  await goOnAir();
  // Kept from before the end, because another callback may be registered by the time it is called.
  const { onEnterRoom } = service();
  await pass(2000);
  // While the user co-streams, nothing else in the app may play or record sound.
  expect(hearing.isCalling).toBe(true);
  expect([commands.at(-1), imContext.isLiveConnecting, canScroll()]).toEqual([
    'startLocalAudio',
    true,
    false,
  ]);

  await end();
  // A late report of entering the room must not start the microphone again: the last two commands
  // have to stay the ones that stop it.
  onEnterRoom!(1);
  await pass(5000);
  expect(commands.slice(-2)).toEqual(['stopLocalAudio', 'exitRoom']);
  // The timer ticks once a second, so the 2000 ms on air give two events, and the 5000 ms after
  // the end add none.
  expect([imContext.isLiveConnecting, canScroll(), tracked('liveCallTime').length]).toEqual([false, true, 2]);
  expect(hearing.isCalling).toBe(false);
  expect(signals()).toEqual(['video-call 4', ...(tellsAnchor ? ['video-call 5'] : [])]);
});

test('does not track the duration when the user hangs up before the anchor has received the acceptance', async () => {
  void room.screen.chooseAudioConnect();
  await pass();
  // `chooseAudioConnect` is still waiting for its acceptance to be sent. It then tracks
  // `liveCall`, but finds `isConnecting` false and returns before it starts the timer.
  room.screen.hangUp();
  await pass(5000);
  expect([tracked('liveCall').length, tracked('liveCallTime')]).toEqual([1, []]);
});

test('shows the anchor’s camera first and the user’s own last, and a shared screen only from the anchor', async () => {
  const { screen, vm } = room;
  await goOnAir();
  // The list grows as ANNA; A, ANNA; ANCHOR, A, ANNA; ANCHOR, B, A, ANNA. A newcomer goes right
  // after the anchor, and the second A is ignored.
  for (const userId of [ANNA, 'A', ANCHOR, 'B', 'A']) service().onUserVideoAvailable!(userId, true);
  service().onUserSubStreamAvailable!('A', true);
  expect([screen.streamEntityList.map(it => it.userId), screen.subStream]).toEqual([
    [ANCHOR, 'B', 'A', ANNA],
    null,
  ]);

  service().onUserSubStreamAvailable!(ANCHOR, true);
  // Full screen must end with the shared screen, or the room would stay in that mode with nothing
  // to show.
  vm.set({ isNeedFullScreen: true });
  service().onUserSubStreamAvailable!(ANCHOR, false);
  expect([screen.subStream, vm.isNeedFullScreen]).toEqual([null, false]);

  hear({ type: 'message-connect-users', list: [{ userId: ANNA }, { userId: 'A' }] });
  // The volumes lie on both sides of the limit: 21 counts as speaking, 20 does not.
  service().onUserVoiceVolume!(
    TrtcUserVolume.listFrom([
      { userId: '', volume: 21 },
      { userId: 'A', volume: 20 },
    ]),
  );
  expect(vm.mettingUserList.map(it => it.isSpeaking)).toEqual([true, false]);
});

test('computes the height of the player and the grid of the cameras', () => {
  expect(['21333]', '13]', '21', null].map(it => playerHeight(it, 375))).toEqual([492, 249, 1, 1]);
  // A shared screen changes the grid for three cameras only, from two columns to three.
  const columns = (hasScreen: boolean) => [1, 2, 3, 4, 5].map(it => gridOf(it, hasScreen).columns);
  expect([columns(false), columns(true)]).toEqual([
    [1, 2, 2, 2, 1],
    [1, 2, 3, 2, 1],
  ]);
});
