/*
 * Lays a dimmed sheet with an icon, a hint and a confirming button over the whole parent. It holds
 * no state and does not hide itself: the button only calls `onTap`, and the parent has to stop
 * rendering it.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';

import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';

/** Explains, once, the swipe that hides the controls. */
export const PubLiveClearSreenWidget = ({ onTap }: { onTap: () => void }) => (
  <View style={[StyleSheet.absoluteFill, styles.layer]}>
    <ImIcon name={R.libAssetsLiveIcLiveLeftRightScroll} size={88} />
    <Text style={styles.title}>右滑</Text>
    <Text style={styles.text}>右滑清屏</Text>
    <Pressable accessibilityRole="button" style={styles.button} onPress={onTap}>
      <Text style={styles.text}>我知道了</Text>
    </Pressable>
  </View>
);

/**
 * The alpha B3 is about 70 percent (179 of 255), so the room stays faintly visible. The button's
 * radius is half its height, 18 of 36, which makes its ends round.
 */
const styles = scaledStyles(() => ({
  layer: { alignItems: 'center', justifyContent: 'center', gap: w(8), backgroundColor: '#000000B3' },
  title: { fontSize: sp(20), fontWeight: FontWeightExt.medium, color: AppColors.white },
  text: { fontSize: sp(14), color: AppColors.white },
  button: {
    width: w(120),
    height: w(36),
    marginTop: w(24),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: w(18),
    borderColor: AppColors.white,
  },
}));
