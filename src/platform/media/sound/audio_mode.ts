import { requireNativeModule } from 'expo';
import { setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio';
import { Platform } from 'react-native';
import { RTCAudioSession } from 'react-native-webrtc';

import { appLife } from '../../app/app_life';
import { LogUtil } from '../../log_util';
import type { AudioMode, Output } from './audio_mode_types';
import { hearing } from './hearing';

/**
 * The app's own module, in `modules/talk`. At the ear the screen is dark; on Android it leads the sound as well. Headphones
 * go before the speaker, but not before the loudspeaker.
 */
const native = requireNativeModule<{
  lead(output: Output | 'loudspeaker' | null): Promise<void>;
  /** For iPhones. */
  keepMicrophone(isKept: boolean): Promise<void>;
  /** Of Android. */
  addListener(event: 'telephone', listener: (event: { isOn: boolean }) => void): { remove(): void };
}>('Talk');

/** Milliseconds in which the last connection's sound comes to its end. */
const CLOSING_TIME = 500;

let talk: Output | null = null;
/** Who turns from the ear to the speaker wants that one, also with headphones on. */
let isChosen = false;
let isHeld = false;
/** The user has called somebody. */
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
 * Switches an iPhone's sound on for the whole talk. The connections count who has done so: alone, they would switch it off
 * with the last of them, which stops the film below the call.
 */
async function hold() {
  await setIsAudioActiveAsync(true);
  if (!talk || isHeld) return;
  isHeld = true;
  RTCAudioSession.audioSessionDidActivate();
}

function letGo() {
  if (!isHeld) return;
  isHeld = false;
  RTCAudioSession.audioSessionDidDeactivate();
  restBehind();
}

/** When a call ends behind another app, the music there goes on while this app still runs. */
function restBehind() {
  setTimeout(() => {
    // Who calls may have left the app once more meanwhile, and lives on by its sound.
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
    // Also where the category is refused: nothing else closes it again. Meanwhile the user may be back.
    await native.keepMicrophone(isMicrophoneKept);
  }
  if (!isKept) restBehind();
}

/**
 * Lets the user look at another app before the other side answers. An iPhone opens the microphone to nobody from there, but
 * who has it open may go on, and lives on with it.
 */
function followCall() {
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
        if (!output) letGo();
        await set('doNotMix');
        if (output) await hold();
      }
    } finally {
      // An iPhone refuses the category while a telephone call has the sound; the screen must not stay dark for that.
      // Meanwhile the talk may be over.
      await native.lead(isChosen ? 'loudspeaker' : talk);
    }
  },

  async play({ isAlone, isRing, isCall }) {
    // Any other mode would take the microphone from a talk, or lead it to another speaker.
    if (talk) return;
    if (isCall) followCall();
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
