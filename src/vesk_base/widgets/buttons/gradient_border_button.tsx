import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, Text } from 'react-native';

import { w } from '@/platform/screen';

import { AppColors } from '../../res/app_colors';
import { FontWeightExt } from '../../res/font_weight_ext';
import { BusySpinner } from './busy_spinner';
import { type OnTap, usePress, working } from './use_press';

interface Props {
  buttonText: string;
  textColor: string;
  textFont: number;
  width: number;
  height: number;
  onTap: OnTap;
  /** The colours of the border, from left to right. */
  gradient?: readonly [string, string];
  backgroundColor?: string;
}

/** A pill-shaped button with a thin gradient border. */
export function GradientBorderButton({
  buttonText,
  textColor,
  textFont,
  width,
  height,
  onTap,
  gradient = ['#6DE4E4', '#3BC5C5'],
  backgroundColor = AppColors.greyF7,
}: Props) {
  const { isWorking, tap } = usePress(onTap);
  const opacity = isWorking ? 0 : 1;
  return (
    <LinearGradient
      colors={gradient}
      start={{ x: 0, y: 0.5 }}
      end={{ x: 1, y: 0.5 }}
      style={{ width, height, padding: Math.max(w(0.5), StyleSheet.hairlineWidth), borderRadius: height / 2 }}
    >
      <Pressable
        accessibilityRole="button"
        {...working(isWorking)}
        onPress={tap}
        style={[styles.inside, { borderRadius: height / 2, backgroundColor }]}
      >
        <Text
          numberOfLines={1}
          style={{ color: textColor, fontSize: textFont, fontWeight: FontWeightExt.medium, opacity }}
        >
          {buttonText}
        </Text>
        {isWorking && <BusySpinner size={textFont * 1.3} color={textColor} />}
      </Pressable>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  inside: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
