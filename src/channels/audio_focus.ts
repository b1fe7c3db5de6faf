import { Platform } from 'react-native';

import { LogUtil } from '@/platform/log_util';
import { audioMode } from '@/platform/media/sound/audio_mode';
import { hearing } from '@/platform/media/sound/hearing';
import type { ChannelHandler } from '@/platform/native/channel';

const GRANTED = 1;
/** Milliseconds of silence before other apps' music resumes: the next video or voice message may follow at once. */
const PAUSE = 1000;

/** Resumes other apps' music once this app has stopped playing sound. */
function giveBackWhenQuiet() {
  let hasSounded = false;
  let timer: ReturnType<typeof setTimeout>;
  hearing.addListener(() => {
    clearTimeout(timer);
    hasSounded ||= !hearing.isQuiet;
    if (!hasSounded || !hearing.isQuiet) return;
    timer = setTimeout(() => {
      hasSounded = false;
      audioMode.rest().catch(error => LogUtil.v(error));
    }, PAUSE);
  });
}

/** Pauses other apps' sound while this app plays. */
export function audioFocus(): ChannelHandler {
  // Android resumes other apps' music by itself.
  if (Platform.OS === 'ios') giveBackWhenQuiet();
  return {
    async invoke() {
      // Not during a call: other apps are paused already, and iOS would take the microphone from the call.
      if (!hearing.isCalling) await audioMode.play({ isAlone: true });
      return GRANTED;
    },
  };
}
