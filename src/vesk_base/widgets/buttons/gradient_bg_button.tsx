import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Platform, Pressable, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { sp, w } from '@/platform/screen';

import { AppColors } from '../../res/app_colors';
import { FontWeightExt } from '../../res/font_weight_ext';
import { BusySpinner } from './busy_spinner';
import type { OnTap } from './use_press';
import { useTapGuard } from './use_tap_guard';

interface GradientBgButtonProps {
  height: number;
  onTap: OnTap;
  title?: string;
  /** By default, the button fills the available width. */
  width?: number;
  fontSize?: number;
  fontWeight?: TextStyle['fontWeight'];
  enabled?: boolean | null;
  /** Replaces the title. */
  child?: ReactNode;
  avoidBatter?: boolean;
  /** Uses a low line height for the title. */
  cusHeight?: boolean;
}

const COLORS = ['#53D5CC', '#4FC9C9'] as const;
const DISABLED_COLORS = ['#53D5CC80', '#4FC9C980'] as const;

/** The filled button for a page's main action. */
export function GradientBgButton({
  height,
  onTap,
  title = '',
  width,
  fontSize = sp(16),
  fontWeight = FontWeightExt.medium,
  enabled,
  child,
  avoidBatter = true,
  cusHeight = true,
}: GradientBgButtonProps) {
  const isEnabled = enabled ?? true;
  const { pressed, isWorking, handlers } = useTapGuard({ onTap, enabled: isEnabled, avoidBatter });
  const gradient = {
    colors: isEnabled ? COLORS : DISABLED_COLORS,
    start: { x: 0, y: 0.5 },
    end: { x: 1, y: 0.5 },
  };
  return (
    <Pressable
      accessibilityRole="button"
      {...handlers}
      style={[styles.button, { width, height, borderRadius: w(6) }]}
    >
      <LinearGradient {...gradient} style={styles.content}>
        {child ?? (
          <Text
            style={{
              color: AppColors.white,
              fontSize,
              fontWeight,
              // With such a low line height, iOS cuts off the top of Chinese characters.
              lineHeight: cusHeight && Platform.OS !== 'ios' ? fontSize * 1.1 : undefined,
            }}
          >
            {title}
          </Text>
        )}
      </LinearGradient>
      {isWorking && (
        <LinearGradient {...gradient} style={StyleSheet.absoluteFill}>
          <BusySpinner size={fontSize * 1.3} color={AppColors.white} />
        </LinearGradient>
      )}
      {pressed && <View style={[StyleSheet.absoluteFill, styles.shade]} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { overflow: 'hidden' },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  shade: { backgroundColor: '#0000001A', pointerEvents: 'none' },
});
