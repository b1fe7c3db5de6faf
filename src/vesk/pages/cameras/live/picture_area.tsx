/*
 * Lays out the live picture and stacks the shade, the offline cover and the buttons over it, both
 * upright and in full screen. Later siblings are drawn on top, so the back button has to stay
 * after the cover to remain usable when the camera is offline. The components read the model's
 * changing fields directly and don't subscribe to it, so the parent must render them again after
 * the model notifies. Taps go back through the callbacks, except for full screen, which is set on
 * the model here.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { h, scaledStyles, screen, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';

import { R } from '../../../res/r';
import { Icon, IconButton } from '../../../widgets/icon';
import { FullScreenButton, SoundButton } from '../../../widgets/video/camera_buttons';
import type { DecorationLiveViewModel } from './decoration_live_view_model';

/** Darkens the upper and lower edge, so that the white buttons are visible on a bright picture. */
const SHADES = ['#00000059', '#00000000', '#00000000', '#00000059'] as const;
/**
 * Pairs with `SHADES` entry by entry, so both need the same length. On a picture 400 high, the
 * dark fades out over the first 100, the middle 200 stay clear, and it returns over the last 100.
 */
const SHADE_STOPS = [0, 0.25, 0.75, 1] as const;

interface Props {
  model: DecorationLiveViewModel;
  /** The reason why there is no picture; null for a camera that is online. */
  offlineText: string | null;
  onBack: () => void;
  onMore: () => void;
  onSound: () => void;
  /** The camera's view. */
  children: ReactNode;
}

/**
 * The live picture with its buttons. Full screen only changes styles: moving the camera's view within the tree would
 * remount it and restart the stream.
 */
export function PictureArea({ model, offlineText, onBack, onMore, onSound, children }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const isFull = model.fullScreenFlag;
  // Sizes are those before the rotation, so `width` runs down the screen. On a 390 x 844 screen
  // with insets of 47 and 34, 763 is available and 16:9 needs 693, so the picture is 693 x 390. On
  // a shorter screen the available length wins and the picture is narrower than 16:9.
  const turned = {
    width: Math.min(screen.height - top - bottom, (screen.width * 16) / 9),
    height: screen.width,
    transform: [{ rotate: '90deg' }],
  };
  // In full screen the ground's padding already keeps the picture clear of the insets. Upright,
  // the picture extends under the status bar, so the inset is added here.
  const buttonTop = { top: (isFull ? 0 : top) + w(4) };

  // The controls stay in full screen even when the stream stops, because they contain the button
  // that leaves it. Upright, they appear only while the stream plays.
  return (
    <View style={[styles.ground, isFull && { flex: 1, paddingTop: top, paddingBottom: bottom }]}>
      <StatusBar barStyle="light-content" />
      <View testID="picture" style={isFull ? turned : styles.upright}>
        {children}
        <LinearGradient colors={SHADES} locations={SHADE_STOPS} style={styles.shade} />
        {(isFull || model.isFinishVideo) && <PictureControls model={model} onSound={onSound} />}
        {!isFull && offlineText && (
          <View style={[styles.cover, { paddingTop: top }]}>
            <Icon name={R.assetsImagesMineDeviceOfflineIcon} size={48} />
            <Text style={styles.text}>{offlineText}</Text>
          </View>
        )}
        {!isFull && !offlineText && (
          <IconButton
            label="更多"
            name={R.assetsImagesMineDeviceLiveMore}
            size={32}
            onPress={onMore}
            style={[styles.more, buttonTop]}
          />
        )}
        <IconButton
          label="返回"
          name={R.assetsImagesMineCameraBackBtn}
          size={32}
          onPress={onBack}
          style={[styles.back, buttonTop]}
        />
      </View>
    </View>
  );
}

function PictureControls({ model, onSound }: Pick<Props, 'model' | 'onSound'>) {
  // The battery is compared with null below, not tested for truthiness, so an empty battery still
  // shows "0%".
  const { equipmentBatteryStatus: battery, fullScreenFlag: isFull, isSoundOn } = model;

  return (
    <>
      {battery !== null && (
        <View style={styles.battery}>
          <Icon name={R.assetsImagesMineCameraBatteryIcon} size={36} />
          <Text style={styles.text}>{`${battery}%`}</Text>
        </View>
      )}
      <SoundButton isOn={isSoundOn} onPress={onSound} style={styles.sound} />
      <FullScreenButton
        isOn={isFull}
        onPress={() => model.setFullScreen(!isFull)}
        style={styles.fullScreen}
      />
    </>
  );
}

/**
 * `shade` covers the camera's view but lets touches through to it. `sound` sits 40 units to the
 * left of `fullScreen`, so a larger button needs a new offset.
 */
const styles = scaledStyles(() => ({
  ground: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: AppColors.black,
  },
  upright: { alignSelf: 'stretch', height: h(294) },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: w(12),
    backgroundColor: AppColors.black,
  },
  text: { color: AppColors.white, fontSize: sp(14) },
  shade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  back: { position: 'absolute', left: w(8) },
  more: { position: 'absolute', right: w(8) },
  battery: { position: 'absolute', left: w(8), bottom: w(4), flexDirection: 'row', alignItems: 'center' },
  sound: { position: 'absolute', right: w(44), bottom: w(4) },
  fullScreen: { position: 'absolute', right: w(4), bottom: w(4) },
}));
