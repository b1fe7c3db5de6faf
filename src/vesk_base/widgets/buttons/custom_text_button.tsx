import { Platform, Pressable, StyleSheet, Text, type TextStyle, type ViewStyle } from 'react-native';

import { AppColors } from '../../res/app_colors';
import { BusySpinner } from './busy_spinner';
import type { OnTap } from './use_press';
import { useTapGuard } from './use_tap_guard';

interface CustomTextButtonProps {
  text: string;
  onTap: OnTap;
  fontSize: number;
  color: string;
  width?: number;
  height?: number;
  fontWeight?: TextStyle['fontWeight'];
  disabledColor?: string;
  enabled?: boolean;
  padding?: Pick<
    ViewStyle,
    'padding' | 'paddingHorizontal' | 'paddingVertical' | 'paddingLeft' | 'paddingRight'
  >;
}

/** A button without a background or border. */
export function CustomTextButton({
  text,
  onTap,
  fontSize,
  color,
  width,
  height,
  fontWeight = '400',
  disabledColor = AppColors.grey99,
  enabled = true,
  padding,
}: CustomTextButtonProps) {
  const { pressed, isWorking, handlers } = useTapGuard({ onTap, enabled, avoidBatter: true });
  return (
    <Pressable accessibilityRole="button" {...handlers} style={[styles.button, padding, { width, height }]}>
      <Text
        style={{
          color: enabled ? color : disabledColor,
          opacity: isWorking ? 0 : pressed ? 0.7 : 1,
          fontSize,
          fontWeight,
          // With such a low line height, iOS cuts off the top of Chinese characters.
          lineHeight: Platform.OS === 'ios' ? undefined : fontSize * 1.1,
        }}
      >
        {text}
      </Text>
      {isWorking && <BusySpinner size={fontSize * 1.3} color={color} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({ button: { alignItems: 'center', justifyContent: 'center' } });
