/*
 * Offers two toggle buttons, for sound and for full screen, which hold no state: the caller passes
 * `isOn` and changes it in `onPress`.
 */
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { R as ImR } from '@/vesk_im/res/r';

import { R } from '../../res/r';
import { IconButton } from '../icon';

const SIZE = 36;

/** A toggle button over a camera's live picture. */
interface Props {
  /**
   * The labels name what a press will do, not the current state: with sound on, the label reads
   * "关闭声音".
   */
  isOn: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export const SoundButton = ({ isOn, ...button }: Props) => (
  <IconButton
    label={isOn ? '关闭声音' : '打开声音'}
    name={isOn ? R.assetsImagesMineIcLiveVoiceNormal : R.assetsImagesMineIcVoiceNormalStop}
    size={SIZE}
    {...button}
  />
);

/**
 * `button` carries `onPress` and `style` on to the `Pressable`.
 */
export function FullScreenButton({ isOn, ...button }: Props) {
  const frame = isOn ? ImR.libAssetsFileIcLiveQuanpingNormalStop : ImR.libAssetsFileIcLiveQuanpingNormal;
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={isOn ? '退出全屏' : '全屏'} {...button}>
      {ImageUtil.loadAssetImage(frame, { width: w(SIZE), height: w(SIZE), package: 'vesk_im' })}
    </Pressable>
  );
}
