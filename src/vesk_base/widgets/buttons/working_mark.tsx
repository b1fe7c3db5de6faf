import { StyleSheet, View } from 'react-native';

import { Spinner } from '../loading/spinner';

interface Props {
  size: number;
  color: string;
  /** Dims what lies beneath, such as a picture that is being replaced. Any other content hides meanwhile. */
  dims?: boolean;
}

/** Turns in the middle of what works. */
export const WorkingMark = ({ size, color, dims }: Props) => (
  <View style={[StyleSheet.absoluteFill, styles.mark, dims && styles.dim]}>
    <Spinner size={size} color={color} />
  </View>
);

const styles = StyleSheet.create({
  mark: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  dim: { backgroundColor: '#00000066' },
});
