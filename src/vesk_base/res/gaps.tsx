import { StyleSheet, View, type ViewStyle } from 'react-native';

import { w } from '@/platform/screen';

export const hGap = (width: number) => <View style={{ width: w(width) }} />;

/** As high as `hGap` is wide, whatever the shape of the screen. */
export const vGap = (height: number) => <View style={{ height: w(height) }} />;

/** Screens of low density would drop a thinner line. */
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

/** A line across the whole column. */
export const hLine = (height: number, { color = '#0000000D', ...margin }: LineOptions = {}) => (
  <View style={[margin, { height: thickness(height), alignSelf: 'stretch', backgroundColor: color }]} />
);

/** An upright line; its height is taken as it is. */
export const vLine = (width: number, color: string, height: number) => (
  <View style={{ width: thickness(width), height, backgroundColor: color }} />
);
