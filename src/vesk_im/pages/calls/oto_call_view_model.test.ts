import { permissions } from '@/platform/device/permissions';
import { Emitter } from '@/platform/emitter';
import { registerChannelHandler } from '@/platform/native/channel';
import { TrtcAudioRoute } from '@/trtc_plugin/trtc_audio';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { RtcOperationActionApi } from '../../api/call_apis';
import { AudioVideoActionType as Action } from '../../entity/calls/audio_video_signaling_entity';
import { CallType, ConnectType, RoleType } from '../../entity/calls/call_entities';
import { ImAudioVideoCallEvent } from '../../event/im_audio_video_call_event';
import { IMRtcTipEvent } from '../../event/rtc_events';
import { imContext } from '../../im_context';
import { AppImClient } from '../../utils/im/app_im_client';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import { TrtcUtil } from '../../utils/rtc/trtc_util';
import { listenToCallEvents } from './call_events';
import { OTOCallViewModel } from './oto_call_view_model';

const [OTHER, STRANGER, ROOM] = ['brask_2', 'brask_9', 5];
const { Launch, Answer } = RoleType;
const model = OTOCallViewModel.instance;
const manager = IMRtcManager.instance;
const { signalingManager, loginManager } = AppImClient.instance;

const events = new Emitter<unknown>();
const invoke = jest.fn();
const ring = jest.fn();
const invite = jest.spyOn(signalingManager, 'invite');
const user = jest.spyOn(loginManager, 'getLoginUser');
const grant = jest.spyOn(permissions, 'request');
const report = jest.spyOn(RtcOperationActionApi.prototype, 'start');
const push = jest.spyOn(NavigatorUtils, 'push').mockResolvedValue(null);
jest.spyOn(ToastUtil, 'show').mockImplementation();
jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const tips: string[] = [];
VeskApplication.eventBus.on(IMRtcTipEvent, ({ tip }) => tips.push(tip));
listenToCallEvents();

const pass = (time = 0) => jest.advanceTimersByTimeAsync(time);
const commands = () => invoke.mock.calls.map(([method]) => method);
const reports = () => report.mock.calls.map(([params]) => params.action);
const signals = () => invite.mock.calls.map(([{ data }]) => JSON.parse(data).actionType);
const room = (name: string) => events.emit({ method: { name, userId: OTHER, result: 1 } });
const record = (action: number, { roomId = ROOM, sender = OTHER } = {}) =>
  VeskApplication.eventBus.fire(new ImAudioVideoCallEvent(action, true, roomId, sender));
const signal = (actionType: Action, { inviter = OTHER, ...fields }: Record<string, unknown> = {}) =>
  signalingManager.onReceiveNewInvitation({
    inviter,
    data: JSON.stringify({ actionType, roomId: ROOM, userId: OTHER, ...fields }),
  } as never);

function begin(role: RoleType, roomId = ROOM) {
  model.take({ roomId, otherId: OTHER, otherName: null, otherFaceUrl: null }, CallType.VideoType, role);
  model.start();
}

async function connect(role: RoleType) {
  begin(role);
  if (role === Answer) await model.accept();
  room('onEnterRoom');
  room('onRemoteUserEnterRoom');
  await pass();
  expect(model.connectType).toBe(ConnectType.Connecting);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  tips.length = 0;
  registerChannelHandler('trtc_plugin', { events, invoke });
  Object.assign(imContext, { tid: 'brask_1', userSig: 'sig', onIMRtcRingCallBack: ring });
  invite.mockResolvedValue('1');
  user.mockResolvedValue('brask_1');
  grant.mockResolvedValue(true);
  report.mockResolvedValue({ success: true } as never);
});

afterEach(() => {
  model.destroyInstance();
  jest.useRealTimers();
});

const red = () => [model.endCalling(), model.endCalling()];
const WARNING = '对方手机可能不在身边，建议稍后再次尝试~';

test.each<[string, () => unknown, () => unknown, number[], Action[], string[]]>([
  ['cancelled by the user', () => begin(Launch), red, [1], [Action.cancelCall], ['通话已取消']],
  [
    'not answered',
    () => begin(Launch),
    () => pass(60_000),
    [2],
    [Action.cancelCall],
    [WARNING, '对方长时间未接听,请稍后再试'],
  ],
  [
    'refused by the other side',
    () => begin(Launch),
    () => signal(Action.refuseCall),
    [],
    [],
    ['对方已拒绝,请稍后再试'],
  ],
  [
    'refused because the other side is busy',
    () => begin(Launch),
    () => record(6),
    [1],
    [Action.cancelCall],
    ['对方忙!'],
  ],
  [
    'started without a user signature',
    () => (imContext.userSig = null),
    () => begin(Launch),
    [1],
    [Action.cancelCall],
    ['通话已取消'],
  ],
  ['refused by the user', () => begin(Answer), red, [5], [Action.refuseCall], ['通话已拒绝']],
  ['never answered nor cancelled', () => begin(Answer), () => pass(75_000), [], [], ['对方已取消']],
  [
    'cancelled by the caller',
    () => begin(Answer),
    () => signal(Action.cancelCall, { userId: null }),
    [],
    [],
    ['对方已取消'],
  ],
  [
    'cancelled by the caller right after the user has answered',
    () => connect(Answer),
    () => signal(Action.cancelCall),
    [3],
    [],
    ['对方已取消'],
  ],
  ['hung up by the user', () => connect(Launch), red, [4], [], []],
  ['hung up by the other side', () => connect(Answer), () => record(4), [3, 4], [], []],
  ['no longer known to the server', () => begin(Answer), () => model.endStaleCall(), [4], [], []],
])(
  'releases the TRTC engine, the ring tone and all timers after a call that is %s',
  async (_, before, end, reported, signalled, read) => {
    await before();
    await end();
    await pass();
    await pass(2000);
    expect([reports(), signals(), tips]).toEqual([reported, signalled, read]);
    expect([manager.isCalling, model.connectType, TrtcUtil.instance.isInit]).toEqual([false, null, false]);
    expect(ring).toHaveBeenLastCalledWith({ isPlay: false });
    expect(jest.getTimerCount()).toBe(0);
  },
);

test.each([Launch, Answer])(
  'during a call, ignores signals from strangers and for other rooms (the user is %s)',
  async role => {
    await connect(role);
    for (const action of [Action.cancelCall, Action.refuseCall, Action.initiateCall]) {
      signal(action, { inviter: STRANGER });
      signal(action, { inviter: STRANGER, userId: STRANGER });
      signal(action, { roomId: 6 });
    }
    for (const action of [4, 6]) {
      record(action, { roomId: 6 });
      record(action, { sender: STRANGER });
    }
    await pass(3000);
    expect([manager.roomId, model.callTimeCounter.callTimeStr, push.mock.calls]).toEqual([ROOM, '00:03', []]);
  },
);

test('ignores an invitation in the name of another user, and one that arrives while signed out', async () => {
  signal(Action.initiateCall, { inviter: STRANGER });
  await pass();
  user.mockResolvedValue(null);
  signal(Action.initiateCall);
  await pass();
  expect([manager.isCalling, push.mock.calls]).toEqual([false, []]);
});

test('a cancellation right after the invitation ends the call, and the next call rings at once', async () => {
  signal(Action.initiateCall);
  signal(Action.cancelCall);
  await pass();
  expect(model.connectType).toBe(ConnectType.HangUp);
  signal(Action.initiateCall, { roomId: 6 });
  await pass(3000);
  expect([manager.roomId, model.hasEnded]).toEqual([6, false]);
});

test('the delayed cleanup of a call that has timed out does not end the next call', async () => {
  begin(Launch);
  await pass(60_000);
  model.endCalling();
  await pass();
  begin(Launch, 6);
  await pass(3000);
  expect([manager.roomId, model.connectType]).toEqual([6, ConnectType.Waiting]);
});

test('ending a call switches camera and microphone off before the server replies, and they stay off if the other side enters late', async () => {
  report.mockReturnValue(new Promise(() => {}));
  begin(Launch);
  model.endCalling();
  room('onRemoteUserEnterRoom');
  await pass();
  expect(commands()).toEqual(expect.arrayContaining(['stopLocalAudio', 'stopLocalPreview']));
  expect(commands()).not.toContain('startLocalAudio');
  expect(model.connectType).toBe(ConnectType.HangUp);
  await pass(2000);
  expect(manager.isCalling).toBe(false);
});

test('stops the ring tone before the microphone starts', async () => {
  const rings: boolean[] = [];
  invoke.mockImplementation(
    method => method === 'startLocalAudio' && rings.push(ring.mock.lastCall![0].isPlay),
  );
  begin(Launch);
  room('onEnterRoom');
  room('onRemoteUserEnterRoom');
  invoke.mockReset();
  expect(rings).toEqual([false]);
});

test('keeps the loudspeaker on when the other side reconnects', async () => {
  begin(Launch);
  manager.callType = CallType.AudioType;
  room('onRemoteUserEnterRoom');
  await pass();
  expect(model.isOpenHorn).toBe(false);
  model.setAudioRoute(TrtcAudioRoute.speaker);
  room('onRemoteUserLeaveRoom');
  room('onRemoteUserEnterRoom');
  await pass();
  expect(model.isOpenHorn).toBe(true);
});

test('hanging up ends the call at once, and repeated invitations to its room are ignored until the server has replied', async () => {
  let hear = (_reply: unknown) => {};
  await connect(Answer);
  report.mockReturnValueOnce(new Promise(resolve => (hear = resolve)) as never);
  model.endCalling();
  expect(manager.isCalling).toBe(false);
  signal(Action.initiateCall);
  await pass();
  expect([manager.isCalling, push.mock.calls]).toEqual([false, []]);
  hear({ success: true });
  await pass();
  signal(Action.initiateCall);
  await pass();
  expect(manager.isCalling).toBe(true);
});

test('after denying a permission the user can accept the call again, and a double tap accepts it once', async () => {
  begin(Answer);
  grant.mockResolvedValueOnce(false);
  await model.accept();
  expect(commands()).toEqual([]);
  await Promise.all([model.accept(), model.accept()]);
  expect([commands(), reports()]).toEqual([['sharedInstance', 'enterRoom'], [3]]);
});

test('stops ringing as soon as the user accepts, and rings again if that fails while the call still waits', async () => {
  const isRinging = () => ring.mock.lastCall![0].isPlay;
  begin(Answer);
  grant.mockResolvedValue(false);
  const denied = model.accept();
  expect(isRinging()).toBe(false);
  await denied;
  expect(isRinging()).toBe(true);

  grant.mockResolvedValue(true);
  await model.accept();
  expect(isRinging()).toBe(false);
  events.emit({ method: { name: 'onEnterRoom', result: -3301 } });
  expect(isRinging()).toBe(true);

  grant.mockResolvedValue(false);
  const late = model.accept();
  model.canceledCall();
  await late;
  expect(isRinging()).toBe(false);
});

test('a refused call does not ring again if the server could not be told', async () => {
  begin(Answer);
  report.mockResolvedValueOnce({ success: false } as never);
  model.endCalling();
  await pass(2000);
  signal(Action.initiateCall);
  await pass();
  expect([manager.isCalling, push.mock.calls]).toEqual([false, []]);
  await pass(75_000);
  signal(Action.initiateCall);
  await pass();
  expect(manager.isCalling).toBe(true);
});

test('a signal that cancels a call is sent without the field `callType`', async () => {
  begin(Launch);
  model.endCalling();
  expect(JSON.parse(invite.mock.lastCall![0].data)).toEqual({
    ...{ type: 'signaling_message', actionType: Action.cancelCall, roomId: ROOM },
    ...{ userId: null, userName: null, avatarAddress: null, charId: null, serviceId: null },
  });
});

test('refusing a call does not stop the engine of a live room', async () => {
  const live = {};
  TrtcUtil.instance.init(live);
  begin(Answer);
  model.endCalling();
  await pass(2000);
  expect(commands()).toEqual(['sharedInstance']);
  TrtcUtil.instance.unInit(live);
});

test('mutes and unmutes the other user when their microphone goes off and on, but not after the call', async () => {
  const sound = (available: boolean) => {
    events.emit({ method: { name: 'onUserAudioAvailable', userId: OTHER, available } });
    return pass();
  };
  await connect(Launch);
  await sound(false);
  await sound(true);
  report.mockReturnValue(new Promise(() => {}));
  model.endCalling();
  await sound(true);
  const mutes = invoke.mock.calls.filter(([method]) => method === 'muteRemoteAudio');
  expect(mutes.map(([, { mote }]) => mote)).toEqual([true, false]);
});
