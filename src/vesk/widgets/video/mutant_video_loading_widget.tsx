/*
 * Shows a looping animation in the middle of its area and announces it to screen readers as one
 * progress indicator.
 */
import { StyleSheet, View } from 'react-native';

import { w } from '@/platform/screen';
import { SvgaLoop } from '@/vesk_base/widgets/svga_view';

import { R } from '../../res/r';

/** Stands over a video that loads. */
export const MutantVideoLoadingWidget = () => (
  <View accessible accessibilityRole="progressbar" accessibilityLabel="加载中" style={styles.place}>
    <SvgaLoop path={R.assetsImagesCommonVideoLoading} width={w(48)} height={w(48)} fit="cover" />
  </View>
);

/**
 * `flex: 1` fills the parent, which is what centres the animation.
 */
const styles = StyleSheet.create({ place: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
