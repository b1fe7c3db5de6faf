import { findAsset } from '@/platform/app/assets';
import { loopSound } from '@/platform/media/sound/loop_sound';
import type { RingTonePlayEntity } from '@/vesk_im/im_host';

const TONE = 'voice/call_ring.m4a';

/** Rings until a call is answered, with the same tone for the caller and the callee. */
export class RingTonePlayUtil {
  private static stop = () => {};

  static ringtoneCallBack({ isPlay, ringType }: RingTonePlayEntity) {
    RingTonePlayUtil.stop();
    RingTonePlayUtil.stop = isPlay
      ? loopSound(findAsset(TONE)!, ringType === 'Accept' ? { isRing: true } : { isCall: true })
      : () => {};
  }
}
