import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { Gradient } from './status_looks';

export const GradientWidget = (props: {
  colors: Gradient;
  style: StyleProp<ViewStyle>;
  children?: ReactNode;
}) => <LinearGradient start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} {...props} />;
