/*
 * Draws a round pad with four arrows that turn the camera for as long as one is held. Each entry
 * of `ARROWS` supplies an arrow's pictures and label, its style by `place`, and by its position
 * the number sent to `EzvizPlugin`. The stop repeats that number, so holding "left", at index 2,
 * gives `setDirection(2)` and then `setDirection(2, { stop: true })`. Reordering the entries would
 * therefore turn the camera the wrong way.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { EzvizPlugin } from '@/ezviz_plugin/ezviz_plugin';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { R } from '../../../res/r';
import { DecorationLiveTapWidget } from './decoration_live_tap_widget';
import type { DecorationLiveViewModel } from './decoration_live_view_model';

/**
 * The diameter before scaling; the styles below pass it through `w()`, and code that imports it
 * has to do the same to match the pad's real size.
 */
export const PAD_SIZE = 188;

/** The index of each arrow is the camera's code for its direction. */
const ARROWS = [
  {
    place: 'up',
    label: '向上',
    pressedImage: R.assetsImagesMineIcLiveTopSelect,
    normalImage: R.assetsImagesMineIcLiveTop,
    disabledImage: R.assetsImagesMineIcUpDisabled,
  },
  {
    place: 'down',
    label: '向下',
    pressedImage: R.assetsImagesMineIcLiveBottomSelect,
    normalImage: R.assetsImagesMineIcLiveDown,
    disabledImage: R.assetsImagesMineIcDownDisabled,
  },
  {
    place: 'left',
    label: '向左',
    pressedImage: R.assetsImagesMineIcLiveLeftSelect,
    normalImage: R.assetsImagesMineIcLiveLeft,
    disabledImage: R.assetsImagesMineIcLeftDisabled,
  },
  {
    place: 'right',
    label: '向右',
    pressedImage: R.assetsImagesMineIcLiveRightSelect,
    normalImage: R.assetsImagesMineIcLiveRight,
    disabledImage: R.assetsImagesMineIcRightDisabled,
  },
] as const;

const GREYED = ['#FAFAFA', '#EDEDED'] as const;

/** Turns the camera while an arrow is held. Disabled for a camera that cannot turn. */
export function PanTiltPad({
  model,
  style,
}: {
  model: DecorationLiveViewModel;
  style?: StyleProp<ViewStyle>;
}) {
  // Both fields are readonly and set in the model's constructor, so reading them once per render
  // without listening to the model cannot leave the pad out of date.
  const { isMainCamera, trackParams } = model;
  return (
    <View style={[styles.pad, style]}>
      {!isMainCamera && <LinearGradient colors={GREYED} style={styles.disc} />}
      <View style={styles.hub}>
        {!isMainCamera && <LinearGradient colors={GREYED} style={styles.disc} />}
      </View>
      {ARROWS.map(({ place, ...arrow }, direction) => (
        <DecorationLiveTapWidget
          key={place}
          {...arrow}
          isEnabled={isMainCamera}
          trackParams={trackParams}
          onMoveStart={() => EzvizPlugin.setDirection(direction)}
          onMoveStop={() => EzvizPlugin.setDirection(direction, { stop: true })}
          style={[styles.arrow, styles[place]]}
        />
      ))}
    </View>
  );
}

/**
 * `disc` fills whichever parent it is in. Its radius of 94 also suits the hub, which is only 60
 * wide, because a radius larger than half the box still gives a circle. The offsets of 65 leave
 * 188 - 2 * 65 = 58 units for an arrow that is centred on its side.
 */
const styles = scaledStyles(() => ({
  pad: {
    width: w(PAD_SIZE),
    height: w(PAD_SIZE),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(PAD_SIZE / 2),
    backgroundColor: AppColors.white,
    boxShadow: [
      { offsetX: w(8), offsetY: w(8), blurRadius: w(24), spreadDistance: w(6), color: '#0000000F' },
    ],
  },
  disc: { position: 'absolute', inset: 0, borderRadius: w(PAD_SIZE / 2) },
  hub: {
    width: w(60),
    height: w(60),
    borderRadius: w(30),
    borderWidth: 1,
    borderColor: '#E6E6E6',
    backgroundColor: AppColors.greyF7,
  },
  arrow: { position: 'absolute', userSelect: 'none' },
  up: { left: w(65), top: w(3) },
  down: { left: w(65), bottom: w(3) },
  left: { left: w(3), top: w(65) },
  right: { right: w(3), top: w(65) },
}));
