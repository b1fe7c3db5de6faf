import { useContext } from 'react';
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';

import { R } from '../../../res/r';
import { DrawerContext } from '../../../widgets/animate_drawer_container';
import { ChineseMainlandPage } from '../../../widgets/city_picker/chinese_mainland_page';
import { Icon } from '../../../widgets/icon';
import type { DesignerCategoryEntity } from '../designer_category_entity';

/** The sheet to choose a region. The picker closes it when the user has chosen a district. */
export function RegionSheet({ form }: { form: DesignerCategoryEntity }) {
  const drawer = useContext(DrawerContext);
  const { province, city, area } = form.applyEntity;
  return (
    <View style={[styles.sheet, { paddingBottom: useSafeAreaInsets().bottom }]}>
      <View style={styles.titleRow}>
        <Text style={styles.title}>请选择所在地区</Text>
        <Pressable accessibilityRole="button" accessibilityLabel="关闭" onPress={drawer?.pop}>
          <Icon name={R.assetsImagesMineMineIcSexClosed} size={32} />
        </Pressable>
      </View>
      <ChineseMainlandPage
        initialProvince={province}
        initialCity={city}
        initialArea={area}
        selectedColor={AppColors.theme}
        onResult={region => form.updateEntityCity(region)}
      />
    </View>
  );
}

const styles = scaledStyles(() => ({
  sheet: {
    width: w(375),
    height: Math.min(w(630), screen.height - w(32)),
    paddingTop: w(20),
    overflow: 'hidden',
    borderTopLeftRadius: w(16),
    borderTopRightRadius: w(16),
    backgroundColor: AppColors.white,
  },
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: w(20),
  },
  title: { color: AppColors.black11, fontSize: sp(16), fontWeight: FontWeightExt.medium },
}));
