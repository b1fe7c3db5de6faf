/*
 * Draws a button in three layers: a `Pressable` that takes the touches, a gradient with the title,
 * and a dark shade while a finger is down. Touches go through `useTapGuard`, which gets `enabled`
 * and supplies the pressed state. `isShowLoading` changes only the content, while `enabled` also
 * selects the colours, so a caller sets both to show a running action that cannot be tapped again.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type DimensionValue, Pressable, StyleSheet, Text, View } from 'react-native';

import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { useTapGuard } from '@/vesk_base/widgets/buttons/use_tap_guard';
import { Spinner } from '@/vesk_base/widgets/loading/spinner';

interface Props {
  title: string;
  loadingTitle: string;
  width: DimensionValue;
  /**
   * A number, unlike `width`, because the corner radius is calculated from it.
   */
  height: number;
  onTap: () => void;
  /** Only shows the spinner. To block taps, set `enabled` to false. */
  isShowLoading: boolean;
  enabled: boolean;
  fontSize?: number;
  /** The size of the spinner. */
  radius?: number;
  /**
   * The space between spinner and title, scaled by `w`. It has no effect without the spinner,
   * since a gap needs two children.
   */
  loadingMarginRight?: number;
  boxShadow?: string;
}

const COLORS = ['#22D3B7', '#2BD7E1'] as const;
const DISABLED_COLORS = ['#22D3B7B3', '#2BD7E1B3'] as const;

/** A pill-shaped button that shows a spinner and another title while its action runs. */
export function GradientBgLoadingButton({
  title,
  loadingTitle,
  width,
  height,
  onTap,
  isShowLoading,
  enabled,
  fontSize = sp(16),
  radius = 24,
  loadingMarginRight = 8,
  boxShadow,
}: Props) {
  const { pressed, handlers } = useTapGuard({ onTap, enabled, avoidBatter: false });
  // Half the height gives semicircular ends, for example 24 for a height of 48. Each layer gets
  // this radius itself because the `Pressable` does not clip its children.
  const borderRadius = height / 2;
  return (
    <Pressable accessibilityRole="button" {...handlers} style={{ width, height, borderRadius, boxShadow }}>
      <LinearGradient
        colors={enabled ? COLORS : DISABLED_COLORS}
        start={{ x: 0, y: 0.5 }}
        end={{ x: 1, y: 0.5 }}
        style={[styles.content, { borderRadius, gap: w(loadingMarginRight) }]}
      >
        {isShowLoading && <Spinner size={radius} color={AppColors.white} mark="dot" turn={1200} />}
        <Text style={[styles.title, { fontSize, fontWeight: FontWeightExt.medium }]}>
          {isShowLoading ? loadingTitle : title}
        </Text>
      </LinearGradient>
      {pressed && <View style={[StyleSheet.absoluteFill, styles.shade, { borderRadius }]} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  title: { color: AppColors.white },
  shade: { backgroundColor: '#0000001A', pointerEvents: 'none' },
});
