import { StyleSheet, View } from 'react-native';

import { Spinner } from '../loading/spinner';

interface Props {
  size: number;
  color: string;
  /**
   * Dims the content below the spinner, for example a picture that is being replaced. Without it, the caller has to
   * hide the content.
   */
  dims?: boolean;
}

/** The spinner in the middle of a busy button or view. */
export const BusySpinner = ({ size, color, dims }: Props) => (
  <View style={[StyleSheet.absoluteFill, styles.mark, dims && styles.dim]}>
    <Spinner size={size} color={color} />
  </View>
);

const styles = StyleSheet.create({
  mark: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  dim: { backgroundColor: '#00000066' },
});
