import { StyleSheet, View } from 'react-native';

import { AppColors } from '../../res/app_colors';
import { R } from '../../res/r';
import { ImageUtil } from '../../utils/image_util';

/** Shown while a picture loads. */
export const ImageLoadingWidget = () => <View style={[styles.fill, { backgroundColor: '#EDEDED' }]} />;

/** Shown instead of a picture that could not be loaded. */
export const ImageLoadErrorWidget = () => (
  <View style={[styles.fill, styles.error]}>
    {ImageUtil.loadAssetImage(R.libAssetsStateImgLoadingError, {
      width: '50%',
      height: '50%',
      package: 'vesk_base',
    })}
  </View>
);

const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%' },
  error: { alignItems: 'center', justifyContent: 'center', backgroundColor: AppColors.greyF7 },
});
