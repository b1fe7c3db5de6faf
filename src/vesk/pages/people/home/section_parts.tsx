/*
 * Supplies the visual parts of a page that is divided into sections: a separating band, a heading,
 * a placeholder and a button row. The parts hold no section data, so the caller passes the loading
 * and failure flags and the callbacks. Only the button row has changing state, which comes from
 * the press hook and swaps its arrow for a spinner while the press is being handled.
 */
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, Text, View, type ViewStyle } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { type OnTap, usePress, working } from '@/vesk_base/widgets/buttons/use_press';
import { Spinner } from '@/vesk_base/widgets/loading/spinner';

import { AppTheme } from '../../../res/theme/app_theme';
import { TryAgain } from '../../../widgets/status/try_again';

export const Band = () => <View style={styles.band} />;

export const SectionTitle = ({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) => (
  <View style={style}>
    <Text accessibilityRole="header" style={AppTheme.black1118Med}>
      {children}
    </Text>
  </View>
);

interface NothingProps {
  text: string;
  /**
   * Has no effect while `hasFailed` is true, because the failure is tested first.
   */
  isLoading: boolean;
  hasFailed: boolean;
  onRetry: () => unknown;
}

/** Shown in a section without content: nothing while it is loading, a retry after a failure, otherwise `text`. */
export const Nothing = ({ text, isLoading, hasFailed, onRetry }: NothingProps) =>
  hasFailed ? (
    <TryAgain onRetry={onRetry} style={styles.nothing} />
  ) : (
    <View style={styles.nothing}>{!isLoading && <Text style={AppTheme.grey9914}>{text}</Text>}</View>
  );

interface MoreRowProps {
  title: string;
  arrow: string;
  /**
   * Also sizes the spinner, so the title does not shift when the arrow gives way to it.
   */
  arrowSize?: number;
  /** Padding above the row. */
  top: number;
  onPress: OnTap;
}

/** The button at the end of a section that shows more of it. */
export function MoreRow({ title, arrow, arrowSize = w(12), top, onPress }: MoreRowProps) {
  const { isWorking, tap } = usePress(onPress);
  // The spread comes before `style` and `onPress`, so these two win if it ever contains the same
  // props.
  return (
    <Pressable
      accessibilityRole="button"
      {...working(isWorking)}
      style={[styles.more, { paddingTop: top }]}
      onPress={tap}
    >
      <Text style={AppTheme.theme13}>{title}</Text>
      {isWorking ? (
        <Spinner size={arrowSize} color={AppColors.theme} />
      ) : (
        ImageUtil.loadAssetImage(arrow, { width: arrowSize, height: arrowSize })
      )}
    </Pressable>
  );
}

/**
 * The placeholder has one fixed height for loading and for its text, so the sections below stay in
 * place when loading ends without content.
 */
const styles = scaledStyles(() => ({
  band: { height: w(8), backgroundColor: '#F4F4F4' },
  nothing: { alignItems: 'center', justifyContent: 'center', height: w(200) },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: w(5),
    paddingBottom: w(20),
  },
}));
