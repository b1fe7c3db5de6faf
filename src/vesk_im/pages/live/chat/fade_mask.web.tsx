/*
 * Fades through a CSS mask on a single view, whose gradient runs downwards and is opaque from two
 * thirds on.
 */
import type { ReactElement } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

/** Fades its content out towards the top. */
export const FadeMask = ({ children }: { children: ReactElement }) => (
  <View style={styles.mask}>{children}</View>
);

const styles = StyleSheet.create({
  mask: { flex: 1, maskImage: 'linear-gradient(#FFFFFF00, #FFFFFFE6, #FFFFFF, #FFFFFF)' } as ViewStyle,
});
