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
  /** Only on iOS. */
  keepMicrophone(isKept: boolean): Promise<void>;
  /** Only on Android. */
  addListener(event: 'telephone', listener: (event: { isOn: boolean }) => void): { remove(): void };
}>('Talk');

/** Milliseconds until the sound of the last connection has stopped. */
const CLOSING_TIME = 500;

let talk: Output | null = null;
/** The user has switched from the earpiece to the speaker, and so wants it even with headphones connected. */
let isChosen = false;
let isSessionHeld = false;
/** From the first ring of an outgoing call until its end. */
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
 * Keeps the audio session of iOS active during the whole call. WebRTC counts its activations: without this one it would
 * deactivate the session with its last connection, which stops the video below the call.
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
    // Not if the user has started another call meanwhile: its microphone keeps the app alive in the background.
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
    // Also after an error, since nothing else closes the microphone. The user may have returned meanwhile, so this
    // reads the latest value.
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
      // iOS rejects the category while a telephone call has the audio session; the screen must not stay dark then. The
      // call may have ended meanwhile, so this reads the latest value.
      await native.lead(isChosen ? 'loudspeaker' : talk);
    }
  },

  async play({ isAlone, isRing, isCall }) {
    // Another mode would take the microphone from a call, or change its output.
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
