/*
 * Draws the gradient header with a centred title and a two-step progress display below it. `step`
 * alone decides how both steps look; the header holds no state and leaves the button's behaviour
 * to whoever passes `leading`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';

/**
 * The first step changes from this icon to `DONE` on page two. The second step uses this icon on
 * both pages, tinted white and faded while it is still ahead.
 */
const CURRENT = R.assetsImagesDigitalHomeDigtialIconOrange;
const DONE = R.assetsImagesDigitalHomeDigtialIconWhite;

interface Props {
  title: string;
  step: 1 | 2;
  /** The back or close button, left of the title. */
  leading: ReactNode;
}

/** Header of the two pages on which a house is added. */
export function StepHeader({ title, step, leading }: Props) {
  // The inset becomes padding inside the gradient, so the colour reaches behind the status bar
  // while the title stays below it.
  const { top } = useSafeAreaInsets();
  return (
    <LinearGradient colors={['#53D5CC', AppColors.theme]} style={{ paddingTop: top }}>
      <StatusBar barStyle="light-content" />
      <View style={styles.bar}>
        <Text accessibilityRole="header" style={AppTheme.white16Med}>
          {title}
        </Text>
        <View style={styles.leading}>{leading}</View>
      </View>
      <View style={styles.steps}>
        <View style={styles.step}>
          <Icon name={step === 1 ? CURRENT : DONE} size={20} />
          <Text style={AppTheme.white13Med}>基本信息</Text>
        </View>
        <View style={styles.line} />
        <View style={[styles.step, step === 1 && styles.ahead]}>
          <Icon name={CURRENT} size={20} color={step === 1 ? AppColors.white : undefined} />
          <Text style={AppTheme.white13Med}>家庭结构</Text>
        </View>
      </View>
    </LinearGradient>
  );
}

/**
 * `leading` is positioned absolutely so that its width cannot push the title off centre. The
 * line's negative margins pull it towards the icons, and its height never drops below a hairline.
 */
const styles = scaledStyles(() => ({
  bar: { height: w(44), alignItems: 'center', justifyContent: 'center' },
  leading: { position: 'absolute', left: 0 },
  steps: { flexDirection: 'row', justifyContent: 'center', paddingTop: w(14), paddingBottom: w(18) },
  step: { alignItems: 'center', gap: w(6) },
  ahead: { opacity: 0.7 },
  line: {
    width: w(130),
    height: Math.max(w(1), StyleSheet.hairlineWidth),
    marginTop: w(10),
    marginHorizontal: w(-8),
    backgroundColor: AppColors.white70,
  },
}));
