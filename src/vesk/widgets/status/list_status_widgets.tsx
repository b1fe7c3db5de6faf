import { ActivityIndicator, Text, View } from 'react-native';

import { h, r, scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { vGap } from '@/vesk_base/res/gaps';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { AppTheme } from '../../res/theme/app_theme';

/** Replaces a list while it loads. */
export const ListLoadingWidget = () => (
  <View style={styles.page}>
    <View style={styles.box}>
      <ActivityIndicator color={AppColors.white} />
      {vGap(6)}
      <Text style={styles.loadingText}>加载中</Text>
    </View>
  </View>
);

/** Replaces an empty list. */
export const ListEmptyWidget = ({ imagePath, text }: { imagePath: string; text: string }) => (
  <View style={styles.empty}>
    {ImageUtil.loadAssetImage(imagePath, { width: h(180), height: h(180) })}
    {vGap(24)}
    <Text style={AppTheme.grey9914}>{text}</Text>
  </View>
);

const styles = scaledStyles(() => ({
  loadingText: { fontSize: sp(14), color: AppColors.white },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  box: {
    width: w(104),
    height: w(89),
    borderRadius: r(8),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000000B2',
  },
  empty: { flex: 1, alignItems: 'center', backgroundColor: AppColors.white },
}));
