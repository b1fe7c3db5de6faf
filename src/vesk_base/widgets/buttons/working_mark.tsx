import { StyleSheet, View } from 'react-native';

import { Spinner } from '../loading/spinner';

/** Turns in the middle of a button that works, whose own content hides meanwhile. */
export const WorkingMark = ({ size, color }: { size: number; color: string }) => (
  <View style={[StyleSheet.absoluteFill, styles.mark]}>
    <Spinner size={size} color={color} />
  </View>
);

const styles = StyleSheet.create({
  mark: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
