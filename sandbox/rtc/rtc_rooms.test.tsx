/*
 * Runs the app's `trtc_plugin` classes against a sandbox server and checks the events they report.
 * Before each test, a channel handler is registered for the sandbox's `/rtc` address, and a
 * catch-all callback starts recording events in `heard`. The tests then act from two sides: `room`
 * changes the room on the server, while `enter` and the plugin calls act as the app's user.
 * Results arrive asynchronously, so each step waits for its event before the next one relies on
 * it.
 */
import { render, waitFor } from '@testing-library/react';

import { trtc } from '@/channels/trtc/trtc';
import { registerChannelHandler } from '@/platform/native/channel';
import { TrtcAudio } from '@/trtc_plugin/trtc_audio';
import { TrtcBase } from '@/trtc_plugin/trtc_base';
import { TrtcRoom, TrtcScene } from '@/trtc_plugin/trtc_room';
import { TrtcStreamType, TrtcVideo } from '@/trtc_plugin/trtc_video';

import { withSandbox } from '../testing';

const ROOM = 7;
const sandbox = withSandbox();
const heard: unknown[][] = [];
/**
 * Matches an event anywhere in `heard`, even one recorded before the call, so it proves no order.
 * Tests that depend on order or on absence read `heard` itself.
 */
const hears = (...event: unknown[]) =>
  waitFor(() => expect(heard).toContainEqual(event), { timeout: 15_000 });
const room = (wish: object) =>
  sandbox.call<{ members: object[]; commands: object[] }>('room', { roomId: ROOM, ...wish });

/**
 * The user who enters is always `brask_1001`; only the signature varies, so `signedFor: 'ben'`
 * produces a mismatch.
 */
async function enter({ roomId = ROOM, signedFor = 'anna' } = {}) {
  const { userSign } = await sandbox.signIn(signedFor);
  await TrtcRoom.enterRoom(1, 'brask_1001', userSign!, roomId, TrtcScene.live);
}

beforeEach(() => {
  // Emptied in place, because the callback and `hears` share this one array.
  heard.length = 0;
  registerChannelHandler('trtc_plugin', trtc(`${sandbox.url}/rtc`));
  void TrtcBase.sharedInstance();
  TrtcBase.registerCallback(
    new Proxy(
      {},
      {
        // Any callback name yields a recording function, so unexpected events are caught too.
        get:
          (_, name) =>
          (...values: unknown[]) =>
            heard.push([name, ...values]),
      },
    ),
  );
});
afterEach(() => TrtcBase.destroySharedInstance());

test('reports when a member enters, shares a screen, speaks and leaves, and sends commands to the room', async () => {
  await room({ user: 'host', play: { audio: true, volume: 40 } });
  await enter();
  await hears('onUserAudioAvailable', 'host', true);
  expect(heard.map(([name]) => name).slice(0, 2)).toEqual(['onEnterRoom', 'onRemoteUserEnterRoom']);

  const bind = (viewId: number) =>
    TrtcVideo.startRemoteView('host', viewId, { streamType: TrtcStreamType.sub });
  const { container } = render(TrtcVideo.createPlatformView('host', bind));
  await room({ user: 'host', play: { screen: '{storage}cases/study_cream.webp' } });
  await hears('onUserSubStreamAvailable', 'host', true);
  await waitFor(() => expect(container.innerHTML).toContain('/storage/cases/study_cream.webp'));
  // A shared screen keeps its proportions, except in private live rooms, where it is stretched for the guests' marks.
  expect(getComputedStyle(container.querySelector('img')!.previousElementSibling!).backgroundSize).toBe(
    'contain',
  );

  await TrtcAudio.enableAudioVolumeEvaluation(100);
  await hears('onUserVoiceVolume', [{ userId: 'host', volume: 40 }]);
  await TrtcRoom.sendCustomCmdMsg({ dx: '0.5000' });
  await waitFor(async () => expect((await room({})).commands).toMatchObject([{ command: { dx: '0.5000' } }]));

  await room({ user: 'host', leave: true });
  await hears('onRemoteUserLeaveRoom', 'host', 0);
  // Nobody switched the screen off: leaving alone has to end it.
  await hears('onUserSubStreamAvailable', 'host', false);
  await waitFor(() => expect(container.innerHTML).not.toContain('study_cream'));
  await TrtcRoom.exitRoom();
  await hears('onExitRoom', 0);
  await waitFor(async () => expect((await room({})).members).toEqual([]));
});

test('after a lost connection, reports only the members who have entered meanwhile', async () => {
  await room({ user: 'host', play: {} });
  await enter();
  await hears('onRemoteUserEnterRoom', 'host');
  heard.length = 0;
  await room({ user: 'anna', cut: 500 });
  await room({ user: 'guest', play: {} });
  await hears('onRemoteUserEnterRoom', 'guest');
  // The exact list also proves that `host`, who stayed in the room, is not announced again.
  expect(heard.filter(([name]) => name !== 'onNetworkQuality')).toEqual([
    ['onConnectionLost'],
    ['onTryToReconnect'],
    ['onConnectionRecovery'],
    ['onRemoteUserEnterRoom', 'guest'],
  ]);
});

test.each([
  ['with another user’s signature', -3320, () => enter({ signedFor: 'ben' })],
  [
    'of a call between others',
    -100006,
    async () => enter(await sandbox.call('call', { user: 'ben', from: 'staff' })),
  ],
  ['without a connection', -3308, () => room({ user: 'anna', cut: 5000 }).then(() => enter())],
])('entering a room %s fails with error %i', async (_, code, attempt) => {
  // A refused entry must still resolve here; its code arrives only through `onEnterRoom`.
  await attempt();
  await hears('onEnterRoom', code);
  expect(heard).toHaveLength(1);
});
