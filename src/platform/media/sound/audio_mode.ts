import { requireNativeModule } from 'expo';
import { setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { RTCAudioSession } from 'react-native-webrtc';

import { appLife } from '../../app/app_life';
import { LogUtil } from '../../log_util';
import type { AudioMode, Output } from './audio_mode_types';
import { hearing } from './hearing';

/**
 * The app's own module, in `modules/talk`. Turns the screen off while the phone is at the ear. On Android it also
 * selects the output: connected headphones replace the earpiece and the "speaker", but not the "loudspeaker".
 */
const native = requireNativeModule<{
  lead(output: Output | 'loudspeaker' | null): Promise<void>;
  /** Keeps the microphone open in the background, or closes it. Only on iOS. */
  keepMicrophone(isKept: boolean): Promise<void>;
  /** Fires when a telephone call begins or ends. Only on Android. */
  addListener(event: 'telephone', listener: (event: { isOn: boolean }) => void): { remove(): void };
}>('Talk');

/** Milliseconds until the sound of the last connection has stopped. */
const CLOSING_TIME = 500;

let talk: Output | null = null;
/** True if the user has switched from the earpiece to the speaker, which then replaces even connected headphones. */
let isChosen = false;
let isSessionHeld = false;
/** True from the first ring of an outgoing call until its end. */
let isCalling = false;
let isMicrophoneKept = false;

const set = (interruptionMode: 'doNotMix' | 'duckOthers', playsInSilentMode = true) =>
  setAudioModeAsync({
    interruptionMode,
    playsInSilentMode,
    shouldPlayInBackground: isCalling,
    allowsRecording: talk !== null || isMicrophoneKept,
    shouldRouteThroughEarpiece: talk === 'earpiece',
  });

/**
 * Keeps the audio session of iOS active during the whole call. WebRTC counts its activations: without this extra one,
 * it would deactivate the session with its last connection, which stops the video below the call.
 */
async function holdSession() {
  await setIsAudioActiveAsync(true);
  if (!talk || isSessionHeld) return;
  isSessionHeld = true;
  RTCAudioSession.audioSessionDidActivate();
}

function releaseSession() {
  if (!isSessionHeld) return;
  isSessionHeld = false;
  RTCAudioSession.audioSessionDidDeactivate();
  restInBackground();
}

/** After a call that ends in the background, lets the music of other apps resume while this app can still run. */
function restInBackground() {
  setTimeout(() => {
    // Check again: the user may have returned, or have started another call, whose microphone keeps the app running.
    const isOver = appLife.state === 'paused' && !isMicrophoneKept;
    if (isOver) audioMode.rest().catch(error => LogUtil.v(error));
  }, CLOSING_TIME);
}

async function keepMicrophone(isKept: boolean) {
  if (isKept === isMicrophoneKept) return;
  isMicrophoneKept = isKept;
  try {
    if (!talk) await set('doNotMix');
  } finally {
    // Runs also if `set` has failed, since nothing else closes the microphone. Passes the latest value and not
    // `isKept`: the user may have returned to the app meanwhile.
    await native.keepMicrophone(isMicrophoneKept);
  }
  if (!isKept) restInBackground();
}

/**
 * Lets the user leave the app before an outgoing call is answered. iOS does not let an app open the microphone in the
 * background, but one that has opened it before may keep it, and keeps running.
 */
function followOutgoingCall() {
  if (isCalling) return;
  isCalling = true;
  const keep = (isKept: boolean) => void keepMicrophone(isKept).catch(error => LogUtil.v(error));
  const stops = [
    appLife.listen(state => {
      if (state === 'resumed') keep(false);
      else if (!talk && Platform.OS === 'ios') keep(true);
    }),
    hearing.addListener(() => {
      if (hearing.isCalling) return;
      isCalling = false;
      for (const it of stops) it();
      keep(false);
    }),
  ];
}

export const audioMode: AudioMode = {
  async lead(output) {
    if (!output && !talk) return;
    isChosen = output === 'speaker' && (isChosen || talk === 'earpiece');
    talk = output;
    try {
      if (Platform.OS === 'ios') {
        if (!output) releaseSession();
        await set('doNotMix');
        if (output) await holdSession();
      }
    } finally {
      // Runs also after an error: iOS refuses the audio mode during a telephone call, and without this the screen could
      // stay dark. Passes the latest value and not `output`, since the call may have ended meanwhile.
      await native.lead(isChosen ? 'loudspeaker' : talk);
    }
  },

  async play({ isAlone, isRing, isCall }) {
    // During a call, another mode would take away its microphone, or change its output.
    if (talk) return;
    if (isCall) followOutgoingCall();
    await set(isAlone ? 'doNotMix' : 'duckOthers', !isRing);
    if (isAlone) await setIsAudioActiveAsync(true);
  },

  async rest() {
    if (!talk) await setIsAudioActiveAsync(false);
  },

  onTelephone(listener) {
    if (Platform.OS !== 'android') return () => {};
    const subscription = native.addListener('telephone', ({ isOn }) => listener(isOn));
    return () => subscription.remove();
  },
};
