import { StyleSheet, View } from 'react-native';

import { w } from '@/platform/screen';
import { R } from '@/vesk_base/res/r';
import { SvgaLoop } from '@/vesk_base/widgets/pictures/svga_view';

/** The spinner over a video that loads. */
export const MutantVideoLoadingWidget = () => (
  <View accessible accessibilityRole="progressbar" accessibilityLabel="加载中" style={styles.place}>
    <SvgaLoop path={R.assetsVideoVideoLoading} package="vesk_base" width={w(48)} height={w(48)} fit="cover" />
  </View>
);

const styles = StyleSheet.create({ place: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
