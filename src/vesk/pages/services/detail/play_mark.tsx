import { StyleSheet, View } from 'react-native';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';

/** The play icon in the middle of a video's thumbnail. */
export const PlayMark = () => (
  <View style={styles.layer}>
    <Icon name={R.assetsImagesMineIcMineVideoRecordPalyer} size={36} />
  </View>
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
