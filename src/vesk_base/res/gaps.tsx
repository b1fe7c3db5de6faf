import { StyleSheet, View, type ViewStyle } from 'react-native';

import { w } from '@/platform/screen';

export const hGap = (width: number) => <View style={{ width: w(width) }} />;

/** A vertical gap. It scales with the screen's width like `hGap`, so that equal numbers give equal gaps. */
export const vGap = (height: number) => <View style={{ height: w(height) }} />;

/** At least a hairline: screens of low density would not draw a thinner line. */
const thickness = (length: number) => Math.max(w(length), StyleSheet.hairlineWidth);

type LineOptions = Pick<
  ViewStyle,
  | 'margin'
  | 'marginHorizontal'
  | 'marginVertical'
  | 'marginLeft'
  | 'marginRight'
  | 'marginTop'
  | 'marginBottom'
> & { color?: string };

/** A horizontal line across the whole column. */
export const hLine = (height: number, { color = '#0000000D', ...margin }: LineOptions = {}) => (
  <View style={[margin, { height: thickness(height), alignSelf: 'stretch', backgroundColor: color }]} />
);

/** A vertical line. Unlike `width`, `height` is not scaled. */
export const vLine = (width: number, color: string, height: number) => (
  <View style={{ width: thickness(width), height, backgroundColor: color }} />
);
