import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, Text } from 'react-native';

import { w } from '@/platform/screen';

import { AppColors } from '../../res/app_colors';

interface Props {
  buttonText: string;
  textColor: string;
  textFont: number;
  width: number;
  height: number;
  onTap: () => void;
  /** The colours of the border, from left to right. */
  gradient?: readonly [string, string];
  backgroundColor?: string;
}

/** A pill with a thin border that changes its colour. */
export const GradientBorderButton = ({
  buttonText,
  textColor,
  textFont,
  width,
  height,
  onTap,
  gradient = ['#6DE4E4', '#3BC5C5'],
  backgroundColor = AppColors.greyF7,
}: Props) => (
  <LinearGradient
    colors={gradient}
    start={{ x: 0, y: 0.5 }}
    end={{ x: 1, y: 0.5 }}
    style={{ width, height, padding: Math.max(w(0.5), StyleSheet.hairlineWidth), borderRadius: height / 2 }}
  >
    <Pressable
      accessibilityRole="button"
      onPress={onTap}
      style={[styles.inside, { borderRadius: height / 2, backgroundColor }]}
    >
      <Text numberOfLines={1} style={{ color: textColor, fontSize: textFont, fontWeight: '500' }}>
        {buttonText}
      </Text>
    </Pressable>
  </LinearGradient>
);

const styles = StyleSheet.create({
  inside: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
