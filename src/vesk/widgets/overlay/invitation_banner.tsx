/*
 * Shows a blurred strip across the screen with a call invitation and two buttons, one to refuse
 * and one to answer. It keeps no state and only passes the taps on, so the parent decides when it
 * appears and goes away. The strip is positioned absolutely and relies on its parent reaching down
 * to the bottom of the screen.
 */
import { BlurView } from 'expo-blur';
import { Platform, Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { safeArea } from '@/platform/view/safe_area';
import { AppColors } from '@/vesk_base/res/app_colors';

import { AppTheme } from '../../res/theme/app_theme';

const GREEN = '#03C060';

interface Props {
  onRefuse: () => void;
  onAnswer: () => void;
}

/** Invites the user to a video call, just above the tab bar. */
export function InvitationBanner({ onRefuse, onAnswer }: Props) {
  // The 56 is not scaled with the design, unlike the sizes in the styles. With a bottom inset of
  // 34, the banner sits 90 above the lower edge.
  const bottom = 56 + safeArea.bottom;
  return (
    <BlurView intensity={50} tint="default" style={[styles.banner, { bottom }]}>
      <View accessibilityLiveRegion="polite" style={styles.row}>
        <Text style={[AppTheme.black1113Med, styles.text]}>邀请您视频通话...</Text>
        <View style={styles.buttons}>
          <BannerButton text="拒绝" color={AppColors.red3347} onPress={onRefuse} />
          <BannerButton text="接听" color={GREEN} onPress={onAnswer} />
        </View>
      </View>
    </BlurView>
  );
}

/**
 * The button is only 24 high, but `hitSlop` adds 10 on each side, which makes 44 to touch, in
 * design pixels. The radius is half the height, so the ends are round. A longer text widens the
 * button beyond `minWidth`.
 */
const BannerButton = ({ text, color, onPress }: { text: string; color: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    hitSlop={w(10)}
    style={({ pressed }) => [
      styles.button,
      { minWidth: w(56), height: w(24), borderRadius: w(12), backgroundColor: color },
      pressed && styles.pressed,
    ]}
    onPress={onPress}
  >
    <Text numberOfLines={1} style={styles.buttonText}>
      {text}
    </Text>
  </Pressable>
);

const styles = scaledStyles(() => ({
  buttonText: { fontSize: sp(12), color: AppColors.white },
  banner: { position: 'absolute', left: 0, right: 0, overflow: 'hidden' },
  row: {
    height: w(68),
    paddingHorizontal: w(24),
    gap: w(10),
    flexDirection: 'row',
    alignItems: 'center',
    // Android does not blur what is behind the banner, so its colour is less transparent there.
    backgroundColor: Platform.OS === 'android' ? '#EBEBEBF5' : '#EBEBEB9C',
  },
  text: { flex: 1 },
  buttons: { gap: w(12), flexDirection: 'row' },
  button: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.7 },
}));
