import { NativeModules, PermissionsAndroid, Platform, View } from 'react-native';
import { create } from 'react-test-renderer';

import type { trtc as Trtc } from '@/channels/trtc/trtc';
import type { Rtc } from '@/platform/rtc/rtc_types';

import { followAppState } from './app_state';
import { phone, session, talk } from './sound';
import { until } from './until';

const sleep = (time: number) => new Promise(resolve => setTimeout(resolve, time));

// Half a second after a call the app checks whether to release the audio session.
afterAll(() => sleep(600));

/** Mocks WebRTCModule.java and org.webrtc.MediaStream, and records what would crash the app. */
function androidStreams() {
  type Track = { id: string; isDisposed: boolean };
  const crashes: string[] = [];
  const tracks = new Map<string, Track>();
  const streams = new Map<string, Set<Track>>();
  const rtpParameters = { codecs: [], encodings: [], headerExtensions: [], rtcp: {} };
  let count = 0;
  const module = {
    addListener() {},
    removeListeners() {},
    getUserMedia(_: object, onSuccess: (id: string, tracks: object[]) => void) {
      const track = { id: `track${++count}`, isDisposed: false };
      tracks.set(track.id, track);
      streams.set(`stream${count}`, new Set([track]));
      const found = { kind: 'video', remote: false, enabled: true, readyState: 'live', settings: {} };
      setTimeout(() => onSuccess(`stream${count}`, [{ ...found, id: track.id }]), 10);
    },
    mediaStreamTrackSetEnabled() {},
    mediaStreamCreate: (id: string) => void streams.set(id, new Set()),
    mediaStreamAddTrack(stream: string, _: number, id: string) {
      const track = tracks.get(id);
      if (track) streams.get(stream)?.add(track);
    },
    mediaStreamRemoveTrack(stream: string, _: number, id: string) {
      // As in the real module, a track that was released before is not found, and so stays in the stream.
      const track = tracks.get(id);
      if (track) streams.get(stream)?.delete(track);
    },
    mediaStreamTrackRelease(id: string) {
      const track = tracks.get(id);
      if (track) track.isDisposed = true;
      tracks.delete(id);
    },
    peerConnectionInit: () => true,
    peerConnectionAddTransceiver(pcId: number) {
      const track = { id: `track${++count}`, isDisposed: false };
      tracks.set(track.id, track);
      const found = { id: track.id, kind: 'video', remote: true, enabled: true, peerConnectionId: pcId };
      const [sender, receiver] = [
        { id: 's', rtpParameters },
        { id: 'r', rtpParameters, track: found },
      ];
      return { transceiverOrder: ['s'], transceiver: { id: 's', sender, receiver } };
    },
    peerConnectionClose() {
      // Closing a connection disposes of the tracks that it has received.
      for (const id of tracks.keys()) module.mediaStreamTrackRelease(id);
    },
    mediaStreamRelease(id: string) {
      for (const track of streams.get(id) ?? [])
        if (track.isDisposed) crashes.push('IllegalStateException: MediaStreamTrack has been disposed.');
      streams.delete(id);
    },
  };
  return { module, crashes };
}

(Platform.OS === 'android' ? test : test.skip)(
  'does not release disposed tracks when a video call changes its camera or ends',
  async () => {
    const { module, crashes } = androidStreams();
    Object.defineProperty(NativeModules, 'WebRTCModule', { value: module });
    PermissionsAndroid.request = async () => PermissionsAndroid.RESULTS.GRANTED;
    jest.doMock('react-native-webrtc', () => ({
      ...jest.requireActual('react-native-webrtc/src/index.ts'),
      RTCView: View,
    }));
    const { trtc } = jest.requireActual<{ trtc: typeof Trtc }>('@/channels/trtc/trtc');
    const sdk = trtc('http://127.0.0.1:9');
    void sdk.invoke('sharedInstance', {});
    const Picture = sdk.View as React.ComponentType<{ onViewCreated: (event: never) => void }>;
    const startPreview = ({ nativeEvent }: { nativeEvent: { viewId: number } }) =>
      void sdk.invoke('startLocalPreview', { frontCamera: true, viewId: nativeEvent.viewId });
    const view = create(<Picture onViewCreated={startPreview} />);
    const shown = () => view.root?.findAll(it => 'streamURL' in it.props)[0]?.props.streamURL as string;
    await until(() => view.toJSON() && shown(), 'the front camera');
    const before = shown();
    void sdk.invoke('switchCamera', {});
    await until(() => shown() && shown() !== before, 'the back camera');
    await sleep(200);
    view.unmount();
    await sleep(50);
    expect(crashes).toEqual([]);

    const { rtc } = jest.requireActual<{ rtc: Rtc }>('@/platform/rtc/rtc');
    const connection = rtc.createConnection();
    connection.addTransceiver('video');
    const { track } = connection.getReceivers()[0]!;
    const other = create(<rtc.TrackView track={track} isMirrored={false} isAbove={false} />);
    await until(() => other.toJSON(), 'the other side');
    // The other side's video is unmounted a little later.
    rtc.closeConnection(connection);
    other.unmount();
    await sleep(50);
    expect(crashes).toEqual([]);
  },
);

/** Fakes a room's server with one other member, and the WebRTC connection to that member. */
function openRoom() {
  const sound = { type: 'inbound-rtp', kind: 'audio', packetsReceived: 100, totalSamplesReceived: 96_000 };
  const connections: Connection[] = [];
  class Connection {
    connectionState = 'new';
    constructor() {
      connections.push(this);
    }
    onconnectionstatechange?: () => void;
    ontrack?: (event: { track: { kind: string } }) => void;
    readonly transceivers: object[] = [];
    addTransceiver = () => this.transceivers.push({ sender: { track: null, replaceTrack: async () => {} } });
    getTransceivers = () => this.transceivers;
    createOffer = async () => ({ type: 'offer', sdp: '' });
    setLocalDescription = async () => {};
    async setRemoteDescription() {
      if (Platform.OS === 'ios') session.startTalk();
      this.ontrack?.({ track: { kind: 'audio' } });
      setTimeout(() => {
        this.connectionState = 'connected';
        this.onconnectionstatechange?.();
      }, 50);
    }
    getStats = async () => new Map([['sound', sound]]);
  }
  class Server {
    static OPEN = 1;
    readyState = 1;
    onopen?: () => void;
    onmessage?: (event: { data: string }) => void;
    constructor() {
      setTimeout(() => this.onopen?.());
    }
    send(text: string) {
      const frame = JSON.parse(text);
      const tell = (it: object) => setTimeout(() => this.onmessage?.({ data: JSON.stringify(it) }));
      if (frame.type === 'enter') {
        tell({ type: 'entered', entry: 2 });
        tell({ type: 'members', reason: 0, members: [{ userId: 'b', entry: 1, audio: true, video: true }] });
      }
      const { link, description } = frame.signal ?? {};
      if (description) tell({ type: 'signal', from: 'b', signal: { link, description: { type: 'answer' } } });
    }
    close() {}
  }
  const { rtc } = jest.requireActual<{ rtc: Rtc }>('@/platform/rtc/rtc');
  const setAudible = jest.fn((_: unknown, _isAudible: boolean) => {});
  const capture = async () => ({ track: {}, stop() {} });
  Object.assign(rtc, { createConnection: () => new Connection(), closeConnection() {}, capture, setAudible });
  const before = globalThis.WebSocket;
  globalThis.WebSocket = Server as never;
  const { Engine } = jest.requireActual('@/channels/trtc/engine');
  const report = jest.fn();
  const engine = new Engine('ws://room', report, () => {});
  engine.enterRoom({ userId: 'a', userSig: '', roomId: 1, scene: 0 });
  // The app does this in a video call when the other side has joined.
  engine.startLocalAudio();
  engine.setAudioRoute({ route: 0 });
  const leave = async () => {
    engine.exitRoom();
    // Events of a connection may arrive after it was closed.
    for (const it of connections) it.onconnectionstatechange?.();
    await sleep(50);
    globalThis.WebSocket = before;
  };
  return { sound, report, setAudible, leave };
}

(Platform.OS === 'ios' ? test : test.skip)(
  'a call keeps its audio output in the background, and reconnects if no sound arrives afterwards',
  async () => {
    const show = followAppState();
    const { sound, report, leave } = openRoom();
    await until(() => session.mode === 'voiceChat', 'the sound of the connection');
    await sleep(200);
    expect(session.talk).toBe('speaker');

    const beginsAnewAfterAnotherApp = async () => {
      for (const state of ['inactive', 'background', 'active'] as const) show(state);
      await sleep(50);
      return report.mock.calls.some(([name]) => name === 'onConnectionLost');
    };
    expect(await beginsAnewAfterAnotherApp()).toBe(false);
    // No samples: the connection started while a telephone call had the audio session.
    sound.totalSamplesReceived = 0;
    expect(await beginsAnewAfterAnotherApp()).toBe(true);

    await leave();
    expect(session.category).toBe('playback');
  },
);

(Platform.OS === 'android' ? test : test.skip)(
  'mutes a call while the user is on the telephone',
  async () => {
    const { setAudible, leave } = openRoom();
    const isHeard = () => setAudible.mock.calls.at(-1)?.[1];
    await until(isHeard, 'the other side');
    for (const isOn of [true, false]) {
      talk.speakOnTelephone(isOn);
      expect(isHeard()).toBe(!isOn);
    }
    talk.speakOnTelephone(true);
    await leave();
    expect(talk.listeners.size).toBe(0);
  },
);

test('ends call mode when a microphone that was opened without a room is closed', async () => {
  const { Engine } = jest.requireActual('@/channels/trtc/engine');
  const engine = new Engine(
    'ws://room',
    () => {},
    () => {},
  );
  engine.startLocalAudio();
  await until(() => phone.isInTalk || session.category === 'playAndRecord', 'call mode');
  engine.exitRoom();
  await until(() => !phone.isInTalk && session.category !== 'playAndRecord', 'the end of call mode');
});
