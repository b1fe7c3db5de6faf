import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The name of the float overlay's route. */
export const floatLayerRouteName = 'FloatContainerWidget';

/** An overlay for the whole page with a view in its centre. Taps outside of the view do nothing. */
export const FloatContainerWidget = (props: { bgColor: string | null; children: ReactNode }) => (
  <View style={[styles.layer, { backgroundColor: props.bgColor ?? 'transparent' }]}>{props.children}</View>
);

const styles = StyleSheet.create({ layer: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
