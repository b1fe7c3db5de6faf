import { StyleSheet, Text, View } from 'react-native';
import { sp, w } from '@/platform/screen';
import { safeArea } from '@/platform/view/safe_area';

import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { R } from '../../res/r';

/** The first view that the app shows. */
export function SplashLogo() {
  const bottom = safeArea.bottom;
  return (
    <View style={[styles.page, { paddingBottom: w(16) + bottom }]}>
      <View style={[styles.row, { gap: w(12) }]}>
        {ImageUtil.loadAssetImage(R.assetsImagesSplashSplashLogo, { width: w(40), height: w(40) })}
        <View style={styles.names}>
          <Text style={{ fontSize: sp(20), fontWeight: FontWeightExt.medium, color: AppColors.grey33 }}>
            {[...'Terravo'].join(' ')}
          </Text>
          <Text style={{ fontSize: sp(11), color: AppColors.grey99 }}>BIM智能装修平台</Text>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'flex-end' },
  row: { flexDirection: 'row', justifyContent: 'center' },
  names: { justifyContent: 'space-between' },
});
