import { AppState, type AppStateStatus, Platform } from 'react-native';
import { create } from 'react-test-renderer';

import { audioFocus } from '@/channels/audio_focus';
import { EzvizPlugin } from '@/ezviz_plugin/ezviz_plugin';
import { findAsset } from '@/platform/app/assets';
import { audioMode } from '@/platform/media/sound/audio_mode';
import { hearing } from '@/platform/media/sound/hearing';
import { loopSound } from '@/platform/media/sound/loop_sound';
import { playSound } from '@/platform/media/sound/play_sound';
import { VoicePlayer } from '@/platform/media/sound/voice_player';
import { WavRecorder } from '@/platform/media/sound/wav_recorder';
import { VideoPlayerController } from '@/platform/media/video_player';
import { DeviceResEntity } from '@/vesk/entity/cameras/device_res_entity';
import { deviceDetailArgOf } from '@/vesk/pages/cameras/device_detail_arg';
import { DecorationLivePage } from '@/vesk/pages/cameras/live/decoration_live_page';
import { BuildingSiteDetailPage } from '@/vesk/pages/sites/building_site_detail_page';
import { AppRoute } from '@/vesk_base/router/app_route';
import { ControlledVideoController } from '@/video_controls/controlled_video_controller';
import { LiveStream } from '@/video_controls/live_stream';

import { appWatchers, followAppState } from './app_state';
import { request } from './permissions';
import { AudioPlayer, fetched, phone, players, pullHeadphonesOut, session, VideoPlayer } from './sound';
import { until } from './until';

const sleep = (time: number) => new Promise(resolve => setTimeout(resolve, time));
/** Lets the events of the players arrive, which are asynchronous. */
const flushPlayerEvents = () => sleep(5);
const page = {};

const native = () => [...players].filter(it => it instanceof VideoPlayer);
const isPlaying = () => native().some(it => it.playing);

beforeAll(() => void request(['ios.permission.MICROPHONE', 'android.permission.RECORD_AUDIO']));
beforeEach(() => hearing.showPage(page));
afterEach(() => expect([...players]).toEqual([]));

// The app deactivates the audio session a second after the last sound.
afterAll(() => sleep(1100));

const onIphones = Platform.OS === 'ios' ? test : test.skip;
const onAndroid = Platform.OS === 'android' ? test : test.skip;

onIphones(
  'keeps the audio session set for a call while ring tones, videos and recordings start beside it',
  async () => {
    const stopRinging = loopSound(findAsset('voice/call_ring.m4a')!);
    await audioMode.lead('speaker');
    session.startTalk();
    // The connection is established.
    await audioMode.lead('speaker');
    const hangUp = hearing.play('call');
    stopRinging();
    await sleep(200);
    expect(session.talk).toBe('speaker');

    await audioFocus().invoke('requestAudioFocus', {});
    const video = new VideoPlayerController('https://videos.example/1.mp4', page);
    await video.play();
    await video.initialize();
    expect(native().map(it => [it.playing, it.muted])).toEqual([[true, true]]);
    expect(await new VoicePlayer().play('/a.wav')).toBe(false);
    expect(await new WavRecorder().start('/b.wav')).toBe(false);
    await sleep(200);
    expect(session.talk).toBe('speaker');

    hangUp();
    await audioMode.lead(null);
    session.endTalk();
    expect([session.category, native().map(it => [it.playing, it.muted])]).toEqual([
      'playback',
      [[true, false]],
    ]);
    video.dispose();
  },
);

onIphones("leaves the microphone to a call of a vendor's SDK when a live room opens", async () => {
  const hangUp = hearing.play('call');
  session.category = 'playAndRecord';
  await audioFocus().invoke('requestAudioFocus', {});
  expect(session.category).toBe('playAndRecord');
  hangUp();
  await audioFocus().invoke('requestAudioFocus', {});
  expect(session.category).toBe('playback');
});

test('turns the screen off at the ear, and on Android keeps call mode and audio focus until the call ends', async () => {
  const inTalk = Platform.OS === 'android' ? { isInTalk: true, hasFocus: true } : {};
  session.startTalk();
  await audioMode.lead('earpiece');
  await audioFocus().invoke('requestAudioFocus', {});
  expect(phone).toMatchObject({ ...inTalk, talk: 'earpiece', isDarkAtEar: true });
  await audioMode.lead('speaker');
  expect(phone).toMatchObject({ ...inTalk, talk: 'speaker', isDarkAtEar: false });
  await audioMode.lead(null);
  expect(phone).toMatchObject({ isInTalk: false, hasFocus: false, isDarkAtEar: false });
});

test('turns the screen on again when the user hangs up at once', async () => {
  await Promise.all([audioMode.lead('earpiece'), audioMode.lead(null)]);
  expect(phone.isDarkAtEar).toBe(false);
});

onIphones('turns the screen on again even if a telephone call has taken the audio session', async () => {
  await audioMode.lead('earpiece');
  const refuse = jest.spyOn(session, 'setCategory').mockImplementationOnce(() => {
    throw new Error('insufficientPriority');
  });
  await expect(audioMode.lead(null)).rejects.toThrow('insufficientPriority');
  refuse.mockRestore();
  expect(phone.isDarkAtEar).toBe(false);
});

test('plays a call in the headphones unless the user chooses the loudspeaker', async () => {
  phone.hasHeadphones = true;
  session.startTalk();
  const places: unknown[] = [];
  // A call starts at the speaker, and a video call stays there. After a network change the app sends the output again.
  for (const output of ['speaker', 'earpiece', 'speaker', 'speaker'] as const) {
    await audioMode.lead(output);
    places.push(phone.talk);
  }
  await audioMode.lead(null);
  await audioMode.lead('speaker');
  places.push(phone.talk);
  await audioMode.lead(null);
  phone.hasHeadphones = false;
  expect(places).toEqual(['headphones', 'headphones', 'speaker', 'speaker', 'headphones']);
});

test('keeps an outgoing call audible in the background, and has the microphone when it is answered', async () => {
  const show = followAppState();
  const call = async (answer: () => Promise<void>) => {
    const hangUp = hearing.play('call');
    const stopCalling = loopSound(findAsset('voice/call_ring.m4a')!, { isCall: true });
    const isHeard = () => [...players].some(it => it instanceof AudioPlayer && it.playing);
    await until(isHeard, 'the tone');
    // The user opens the notifications first.
    for (const state of ['inactive', 'active', 'inactive'] as const) show(state);
    await sleep(50);
    show('background');
    AudioPlayer.leaveApp();
    await sleep(550);
    expect(isHeard()).toBe(true);
    stopCalling();
    await answer();
    await audioMode.lead(null);
    hangUp();
    await sleep(50);
    expect(phone).toMatchObject({ hasMicrophone: false });
    if (Platform.OS === 'ios') {
      expect(session.category).toBe('playback');
      await until(() => !session.isActive, 'the end of the audio session');
    }
    show('active');
  };

  await call(async () => {
    await audioMode.lead('speaker');
    session.startTalk();
    await audioMode.lead('speaker');
    expect(phone.talk).toBe('speaker');
    show('active');
    await sleep(50);
    expect(phone.talk).toBe('speaker');
    // The app goes to the background again, and the other side hangs up.
    show('background');
    session.endTalk();
  });
  // The call is not answered.
  await call(async () => {});
});

test('does not ring on a silenced phone, but plays a voice message that the user taps', async () => {
  phone.isSilent = true;
  const isHeard = () => [...players].some(it => it instanceof AudioPlayer && it.isAudible);
  const stopRinging = loopSound(findAsset('voice/call_ring.m4a')!, { isRing: true });
  await sleep(50);
  expect(isHeard()).toBe(false);
  stopRinging();
  const end = playSound('file:///voice.wav', () => {});
  await until(isHeard, 'the voice');
  end();
  phone.isSilent = false;
});

onIphones(
  'restores the audio session after a voice recording, so that the floating live window sounds again',
  async () => {
    const recorder = new WavRecorder();
    await recorder.start('/a.wav');
    expect(session.mode).toBe('measurement');
    await recorder.stop();
    await until(() => session.isActive, 'an active session');
    expect([session.category, session.mode]).toEqual(['playback', 'default']);

    const window = new VideoPlayerController('https://live.example/1.m3u8', 'window');
    await window.play();
    await window.initialize();
    const end = playSound('file:///voice.wav', () => {});
    await sleep(50);
    end();
    await sleep(200);
    expect(session.isActive).toBe(true);

    // The floating window also resumes after a recording.
    await recorder.start('/b.wav');
    await sleep(50);
    expect([session.category, ...native().map(it => it.muted)]).toEqual(['record', true]);
    // A live stream that stalls and resumes would otherwise take the microphone from the recording.
    for (const lacksData of [true, false]) native()[0]!.lacksData = lacksData;
    await sleep(50);
    expect(session.category).toBe('record');
    await recorder.stop();
    await until(isPlaying, 'the floating window to play');
    expect(native().map(it => it.muted)).toEqual([false]);
    window.dispose();
  },
);

onIphones('resumes a live stream after a short recording, and reloads it after a long one', async () => {
  const { now } = Date;
  const window = create(<LiveStream url="https://live.example/1.flv" place="window" />);
  await until(isPlaying, 'the live');
  fetched.length = 0;
  const recorder = new WavRecorder();
  for (const [time, openings] of [
    [2000, 0],
    [20_000, 1],
  ] as const) {
    await recorder.start('/a.wav');
    expect(isPlaying()).toBe(false);
    jest.spyOn(Date, 'now').mockImplementation(() => now() + time);
    await recorder.stop();
    await until(() => isPlaying() && fetched.length === openings, 'the live again');
    jest.mocked(Date.now).mockRestore();
  }
  window.unmount();
  await until(() => !players.size, 'the release of the player');
  // expo-video sets the session after the start, asynchronously.
  await sleep(100);
});

onIphones('leaves the microphone to a recording when a live stream mounts meanwhile', async () => {
  const recorder = new WavRecorder();
  await recorder.start('/a.wav');
  const window = create(<LiveStream url="https://live.example/1.flv" place="window" />);
  await sleep(50);
  expect(session.category).toBe('record');
  await recorder.stop();
  await until(isPlaying, 'the live');
  window.unmount();
  await until(() => !players.size, 'the release of the player');
});

onIphones("releases other apps' music after a refused call, but not between two videos", async () => {
  audioFocus();
  const video = () => new VideoPlayerController('https://videos.example/1.mp4', page);
  const [first, second] = [video(), video()];
  for (const it of [first, second]) await it.initialize();
  await first.play();
  await first.pause();
  await sleep(500);
  await second.play();
  await sleep(1000);
  expect(session.isActive).toBe(true);

  const hangUp = hearing.play('call');
  const stopRinging = loopSound(findAsset('voice/call_ring.m4a')!);
  first.dispose();
  second.dispose();
  await sleep(50);
  stopRinging();
  hangUp();
  expect(session.isActive).toBe(true);
  await until(() => !session.isActive, 'the end of the audio session');
});

onIphones(
  "does not release other apps' music between two live streams while the next one loads slowly",
  async () => {
    audioFocus();
    const { replaceAsync } = VideoPlayer.prototype;
    const load = jest.spyOn(VideoPlayer.prototype, 'replaceAsync').mockImplementation(async function (
      this: InstanceType<typeof VideoPlayer>,
      source,
    ) {
      await sleep(1300);
      await replaceAsync.call(this, source);
    });
    const room = create(<LiveStream key="first" url="https://live.example/1.flv" place={page} />);
    await until(isPlaying, 'the first live');
    const rest = jest.spyOn(audioMode, 'rest');
    room.update(<LiveStream key="second" url="https://live.example/2.flv" place={page} />);
    await until(() => /2\.m3u8$/.test(fetched.at(-1)!) && isPlaying(), 'the second live');
    expect(rest).not.toHaveBeenCalled();
    room.unmount();
    await until(() => rest.mock.calls.length, 'the end of the audio session');
    load.mockRestore();
    rest.mockRestore();
  },
);

onIphones("does not interrupt other apps' music with muted previews", async () => {
  Object.assign(session, { category: 'soloAmbient', isActive: false, options: [] });
  const preview = new VideoPlayerController('https://live.example/1.m3u8', 'silent');
  await preview.play();
  await preview.initialize();
  await sleep(100);
  expect([isPlaying(), session.options, session.isActive]).toEqual([true, ['mixWithOthers'], false]);
  preview.dispose();
});

let show = (_: AppStateStatus) => {};

function watchApp() {
  AppState.currentState = 'active';
  show = followAppState();
}

async function turn(state: AppStateStatus) {
  if (state === 'background') VideoPlayer.leaveApp();
  show(state);
  await sleep(50);
}

/** Goes to the home screen or another app, and back. */
async function leaveAndComeBack() {
  const isIphone = Platform.OS === 'ios';
  if (isIphone) await turn('inactive');
  await turn('background');
  if (isIphone) await turn('inactive');
  await turn('active');
}

test('resumes live streams and videos when the app returns to the foreground, but not a paused video', async () => {
  watchApp();
  const room = create(<LiveStream url="https://live.example/1.flv" place={page} />);
  await until(isPlaying, 'the live');
  await leaveAndComeBack();
  await until(isPlaying, 'the live again');
  room.unmount();
  await until(() => !players.size, 'the release of the player');

  const video = new VideoPlayerController('https://videos.example/1.mp4', page);
  await video.initialize();
  await video.play();
  await leaveAndComeBack();
  expect(isPlaying()).toBe(true);
  await video.pause();
  await leaveAndComeBack();
  expect(isPlaying()).toBe(false);
  video.dispose();
  expect(appWatchers.size).toBe(0);
});

test('reopens a live stream that fails in the background when the app returns to the foreground', async () => {
  watchApp();
  const onStopped = jest.fn();
  const room = create(<LiveStream url="https://live.example/1.flv" place={page} onStopped={onStopped} />);
  await until(isPlaying, 'the live');
  await turn('background');
  // iOS may take the decoder away in the background: ios/VideoManager.swift:74-78.
  native()[0]!.emit('statusChange', { status: 'error' });
  await turn('inactive');
  await turn('active');
  await until(isPlaying, 'the live again');
  native()[0]!.emit('statusChange', { status: 'error' });
  await flushPlayerEvents();
  expect(onStopped).toHaveBeenCalledTimes(1);
  room.unmount();
  await until(() => !players.size, 'the release of the player');
});

test('does not start a loading or buffering video in the background, unless it belongs to a call', async () => {
  watchApp();
  const [stalled, late, talk] = [page, page, 'call' as const].map(
    it => new VideoPlayerController('https://videos.example/1.mp4', it),
  );
  for (const it of [stalled!, talk!]) {
    await it.initialize();
    await it.play();
  }
  const [player] = native();
  player!.lacksData = true;
  const opening = late!.initialize();
  await late!.play();
  await turn('background');
  player!.lacksData = false;
  await opening;
  await talk!.play();
  expect(native().map(it => it.playing)).toEqual([false, false, true]);
  await turn('active');
  expect(native().map(it => it.playing)).toEqual([true, true, true]);
  for (const it of [stalled, late, talk]) it!.dispose();
});

test('mutes a camera in the background, though the app may play sound there for calls, and unmutes it on return', () => {
  const orders: boolean[] = [];
  jest.spyOn(EzvizPlugin, 'setSound').mockImplementation(isOn => void orders.push(isOn));
  const route = new AppRoute({ name: '/camera', arguments: null }, undefined);
  hearing.showPage(route);
  const site = new BuildingSiteDetailPage({ arg: { id: 1, estateName: '' } }, { route });
  site['viewModel'].toggleSound();
  const own = new DecorationLivePage({ detailArg: deviceDetailArgOf(new DeviceResEntity(), 0) }, { route });
  for (const [page, sound] of [
    [site, site['sound']],
    [own, own['sound']],
  ] as const) {
    sound.onStream();
    page.didChangeAppLifecycleState('paused');
    expect(orders).toEqual([false]);
    page.didChangeAppLifecycleState('resumed');
    expect(orders.splice(0)).toEqual([false, true]);
    sound.dispose();
  }
  site['viewModel'].dispose();
});

test('unmutes a video after a call that ends at once', async () => {
  const video = new VideoPlayerController('https://videos.example/1.mp4', page);
  await video.initialize();
  await video.play();
  const [player] = native();
  hearing.play('call')();
  await sleep(300);
  expect([player!.muted, player!.volume]).toEqual([false, 1]);
  video.dispose();
});

test('reports a buffering video as playing, so that it can be paused', async () => {
  const video = new VideoPlayerController('https://videos.example/1.mp4', page);
  await video.initialize();
  await video.play();
  native()[0]!.lacksData = true;
  await flushPlayerEvents();
  expect(video.value).toMatchObject({ isPlaying: true, isBuffering: true });
  await video.pause();
  expect(video.value.isPlaying).toBe(false);
  video.dispose();
});

test('restarts a video that has ended when it is played again', async () => {
  const video = new VideoPlayerController('https://videos.example/1.mp4', page);
  await video.initialize();
  await video.play();
  const [player] = native();
  player!.currentTime = 10;
  player!.finish();
  await flushPlayerEvents();
  expect(video.isWanted).toBe(false);
  expect(video.value).toMatchObject({ position: 10_000, isPlaying: false, isBuffering: false });
  await video.play();
  await flushPlayerEvents();
  expect([player!.currentTime, player!.playing]).toEqual([0, true]);
  expect(video.value).toMatchObject({ position: 0, isPlaying: true, isBuffering: false });

  // The user drags the progress bar to the end. iOS then reports a rounded position.
  await video.seekTo(9_999.5);
  expect([player!.playing, video.value.position]).toEqual([false, 10_000]);
  player!.emit('timeUpdate', { currentTime: 9.999999999, bufferedPosition: 10 });
  await flushPlayerEvents();
  await video.play();
  expect(player!.currentTime).toBe(0);

  player!.finish();
  await flushPlayerEvents();
  await video.seekTo(5000);
  expect(player!.playing).toBe(false);
  video.dispose();
});

test('loads a looping video once, reloads it without the cache after an error, and never caches a live stream', async () => {
  const address = 'https://videos.example/1.mp4?token=1';
  const video = new VideoPlayerController(address, page);
  video.setLooping(true);
  await video.initialize();
  await video.play();
  fetched.length = 0;
  for (let round = 0; round < 3; round++) native()[0]!.finish();
  await flushPlayerEvents();
  expect([fetched, video.isWanted]).toEqual([[], true]);
  expect(video.value).toMatchObject({ isPlaying: true, isBuffering: false });
  native()[0]!.emit('statusChange', { status: 'error' });
  await flushPlayerEvents();
  await video.initialize();
  expect(native()[0]!.source?.useCaching).toBe(false);
  video.dispose();

  const live = new VideoPlayerController('https://live.example/1.flv?name=1.mp4', page);
  await live.initialize();
  expect(native()[0]!.source?.useCaching).toBe(false);
  live.dispose();
});

test('pauses videos and voice messages when the headphones are unplugged', async () => {
  watchApp();
  const video = new VideoPlayerController('https://videos.example/1.mp4', page);
  const controls = new ControlledVideoController({ videoPlayerController: video, customControls: 'buttons' });
  await video.initialize();
  await video.play();
  const onEnd = jest.fn();
  const end = playSound('file:///voice.wav', onEnd);
  const voice = () => [...players].some(it => it instanceof AudioPlayer && it.playing);
  await until(voice, 'the voice');
  // At the end of a repetition, where the video also stops by itself.
  native()[0]!.currentTime = 9.6;
  await until(() => video.value.position > 9600, 'the end');
  pullHeadphonesOut();
  await flushPlayerEvents();
  expect([isPlaying(), video.value.isPlaying, onEnd.mock.calls.length]).toEqual([false, false, 1]);
  await leaveAndComeBack();
  expect(isPlaying()).toBe(false);
  await video.play();
  expect(isPlaying()).toBe(true);
  end();
  controls.dispose();
  video.dispose();
});

onAndroid(
  'ignores "play" from headphones for a hidden video, and keeps a visible one paused after "pause"',
  async () => {
    watchApp();
    const video = new VideoPlayerController('https://videos.example/1.mp4', page);
    const controls = new ControlledVideoController({
      videoPlayerController: video,
      customControls: 'buttons',
      underPages: 'waits',
    });
    await video.initialize();
    await video.play();
    await turn('background');
    native()[0]!.play();
    await flushPlayerEvents();
    expect(isPlaying()).toBe(false);
    await turn('active');
    expect(isPlaying()).toBe(true);

    // Many headphones send "pause" when they are taken off.
    native()[0]!.pause();
    await sleep(600);
    expect(video.value.isPlaying).toBe(false);
    await leaveAndComeBack();
    expect(isPlaying()).toBe(false);

    hearing.showPage({});
    native()[0]!.play();
    await flushPlayerEvents();
    expect(isPlaying()).toBe(false);
    hearing.showPage(page);
    await sleep(600);
    native()[0]!.play();
    await flushPlayerEvents();
    expect(video.value.isPlaying).toBe(true);
    // After "play" from headphones the video still pauses when another page covers it, as after a tap on "play".
    hearing.showPage({});
    expect(isPlaying()).toBe(false);
    hearing.showPage(page);
    controls.dispose();
    video.dispose();
  },
);

onAndroid('reloads a live stream that headphones have paused for a long time', async () => {
  const { now } = Date;
  const room = create(<LiveStream url="https://live.example/1.flv" place={page} />);
  await until(isPlaying, 'the live');
  fetched.length = 0;
  for (const [time, openings] of [
    [2000, 0],
    [20_000, 1],
  ] as const) {
    native()[0]!.pause();
    await flushPlayerEvents();
    jest.spyOn(Date, 'now').mockImplementation(() => now() + time);
    native()[0]!.play();
    await until(() => isPlaying() && fetched.length === openings, 'the live again');
    await flushPlayerEvents();
    jest.mocked(Date.now).mockRestore();
  }
  room.unmount();
  await until(() => !players.size, 'the release of the player');
});

test('goes on ringing when the headphones are unplugged', async () => {
  const stopRinging = loopSound(findAsset('voice/call_ring.m4a')!, { isRing: true });
  const isHeard = () => [...players].some(it => it instanceof AudioPlayer && it.playing);
  await until(isHeard, 'the tone');
  pullHeadphonesOut();
  await until(isHeard, 'the tone again');
  stopRinging();
  expect(isHeard()).toBe(false);
});

test('lowers the music of other apps while a voice message plays', async () => {
  const end = playSound('file:///voice.wav', () => {});
  await until(() => [...players].some(it => it instanceof AudioPlayer && it.playing), 'the voice');
  expect(phone.interruptionMode).toBe('duckOthers');
  end();
});

test('ends a voice message that another sound has interrupted', async () => {
  const onEnd = jest.fn();
  const end = playSound('file:///voice.wav', onEnd);
  const player = () =>
    [...players].find(it => it instanceof AudioPlayer && it.playing) as InstanceType<typeof AudioPlayer>;
  await until(player, 'the voice');
  player().pause();
  await flushPlayerEvents();
  expect(onEnd).toHaveBeenCalledTimes(1);
  end();
});
