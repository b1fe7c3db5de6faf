/*
 * Shows the talk button and the panel that appears over the page during a recording. Touches go
 * from `useHold` to `PushToTalk`, whose state comes back through `useSelector`. The two views
 * follow different flags: the panel vanishes on release, while the button stays grey until the
 * recorder has returned the file.
 */
import { StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../../res/r';
import type { PushToTalk } from './push_to_talk';
import { useHold } from './use_hold';

/** One picture for each tenth of the sound level; the last one also for louder sound. */
const LEVEL_IMAGES = [
  R.assetsImagesMineVoiceVolume1,
  R.assetsImagesMineVoiceVolume2,
  R.assetsImagesMineVoiceVolume3,
  R.assetsImagesMineVoiceVolume4,
  R.assetsImagesMineVoiceVolume5,
  R.assetsImagesMineVoiceVolume6,
  R.assetsImagesMineVoiceVolume7,
];

/**
 * A level of 0.34 gives index 3, the fourth picture. From 0.6 upwards the index is held at 6, so a
 * level of 1 doesn't read past the end.
 */
const levelImageOf = (level: number) =>
  LEVEL_IMAGES[Math.min(Math.floor(level * 10), LEVEL_IMAGES.length - 1)]!;

export function TalkButton({ talk }: { talk: PushToTalk }) {
  const label = useSelector(talk, it => it.talkLabel);
  const isIdle = useSelector(talk, it => it.isTalkIdle);
  // `touch` only starts the long-press timer, so a short tap records nothing. A cancelled touch
  // must go to `cancel`, because `release` would send the message.
  const hold = useHold({
    onDown: y => talk.touch(y),
    onMove: (y, distance) => talk.move(y, distance),
    onUp: () => talk.release(),
    onCancel: () => talk.cancel(),
  });
  return (
    <View accessible accessibilityRole="button" style={[styles.button, !isIdle && styles.held]} {...hold}>
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

/** Shows the sound level and the seconds in the middle of the page while recording. */
export function TalkPanel({ talk }: { talk: PushToTalk }) {
  const isRecording = useSelector(talk, it => it.isRecording);
  const isCancelling = useSelector(talk, it => it.isCancelTalk);
  const seconds = useSelector(talk, it => it.talkSeconds);
  // Selects the picture, not the raw level, so that changes within the same tenth give the same
  // value.
  const levelImage = useSelector(talk, it => levelImageOf(it.level));
  // Has to come after the selectors, since React requires the same hooks in the same order on
  // every render.
  if (!isRecording) return null;
  // The empty view takes the place of the seconds while cancelling, so the panel keeps three
  // children and the same two gaps.
  return (
    <View style={styles.layer}>
      <View style={styles.panel}>
        {ImageUtil.loadAssetImage(isCancelling ? R.assetsImagesMineIcWithdraw : levelImage, {
          width: 68,
          height: 68,
        })}
        {isCancelling ? (
          <View />
        ) : (
          <Text accessibilityRole="timer" style={styles.note}>
            {seconds}
          </Text>
        )}
        <Text style={styles.note}>{isCancelling ? '松开手指，取消发送' : '手指上滑，取消发送'}</Text>
      </View>
    </View>
  );
}

/**
 * `layer` covers its whole parent and must let touches through, or it would block whatever lies
 * under it during a recording.
 */
const styles = scaledStyles(() => ({
  button: {
    height: w(44),
    marginHorizontal: w(16),
    marginVertical: w(10),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(8),
    borderWidth: w(1),
    borderColor: AppColors.greyEE,
    backgroundColor: AppColors.white,
    // Otherwise a browser would scroll the page when the user slides up to cancel.
    touchAction: 'none',
  },
  held: { borderColor: AppColors.greyCC, backgroundColor: AppColors.greyCC },
  label: { color: AppColors.grey33, fontSize: sp(16), userSelect: 'none', pointerEvents: 'none' },
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  panel: {
    width: 160,
    height: 160,
    paddingTop: 10,
    gap: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '#00000099',
    opacity: 0.8,
  },
  note: { color: AppColors.white, fontSize: 14 },
}));
