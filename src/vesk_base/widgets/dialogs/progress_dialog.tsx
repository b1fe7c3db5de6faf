import { BlurView } from 'expo-blur';
import { StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';

import { AppColors } from '../../res/app_colors';
import { Spinner } from '../loading/spinner';

/** A small blurred box with a spinner and an optional text. */
export const ProgressDialog = ({ hintText }: { hintText?: string }) => (
  <View
    accessible
    accessibilityRole="progressbar"
    accessibilityLabel={hintText || '加载中'}
    style={styles.box}
  >
    {/* The colour is a separate view above the blur, because the blur only has predefined tints. */}
    <BlurView intensity={75} tint="default" style={StyleSheet.absoluteFill} />
    <View style={[StyleSheet.absoluteFill, styles.frost]} />
    <Spinner size={w(28)} color="#8E8E93" />
    {!!hintText && <Text style={styles.hint}>{hintText}</Text>}
  </View>
);

const styles = scaledStyles(() => ({
  frost: { backgroundColor: '#EDEDEDBF' },
  hint: { marginTop: w(12), color: AppColors.grey66, fontSize: sp(12), textAlign: 'center' },
  // Grows with a long hint.
  box: {
    minWidth: w(100),
    height: w(100),
    paddingHorizontal: w(12),
    borderRadius: w(13),
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
}));
