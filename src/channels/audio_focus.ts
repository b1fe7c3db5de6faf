import { audioMode } from '@/platform/media/sound/audio_mode';
import type { FarEnd } from '@/platform/native/channel';

const GRANTED = 1;

/** Makes other apps pause while this one plays. */
export const audioFocus = (): FarEnd => ({
  async invoke() {
    await audioMode.play({ isAlone: true });
    return GRANTED;
  },
});
