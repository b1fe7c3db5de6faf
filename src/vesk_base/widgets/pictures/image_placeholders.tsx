import { StyleSheet, View } from 'react-native';

import { AppColors } from '../../res/app_colors';
import { R } from '../../res/r';
import { ImageUtil } from '../../utils/image_util';

/** Stands in the place of a picture while it loads. */
export const ImageLoadingWidget = () => <View style={[styles.fill, { backgroundColor: '#EDEDED' }]} />;

/** Stands in the place of a picture that cannot be shown. */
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
