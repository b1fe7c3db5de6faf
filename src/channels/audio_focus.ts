import { Platform } from 'react-native';

import { LogUtil } from '@/platform/log_util';
import { audioMode } from '@/platform/media/sound/audio_mode';
import { hearing } from '@/platform/media/sound/hearing';
import type { FarEnd } from '@/platform/native/channel';

const GRANTED = 1;
/** Milliseconds in which the next film may follow, or the next voice. */
const PAUSE = 1000;

/** Lets other apps' music go on when something of this one has sounded, and nothing follows. */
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

/** Makes other apps pause while this one plays. */
export function audioFocus(): FarEnd {
  // Android does so by itself.
  if (Platform.OS === 'ios') giveBackWhenQuiet();
  return {
    async invoke() {
      // A talk is alone already. One that a vendor's SDK leads would lose an iPhone's microphone to a film's mode.
      if (!hearing.isCalling) await audioMode.play({ isAlone: true });
      return GRANTED;
    },
  };
}
