import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BottomInset } from '@/vesk_base/widgets/bottom_inset';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import { useRoute } from '@/vesk_base/widgets/scope';

/** A list of options for a drawer. Its route returns the chosen option, or nothing after a cancellation. */
export function ShowModelBottomWidget({ options }: { options: readonly string[] }) {
  const route = useRoute();
  const radius = w(12);
  return (
    <View
      style={[styles.sheet, { width: w(375), borderTopLeftRadius: radius, borderTopRightRadius: radius }]}
    >
      {options.map(option => (
        <ItemTapWidget key={option} onTap={() => NavigatorUtils.removeRoute(route, option)}>
          <View style={[styles.row, styles.line]}>
            <Text style={styles.option}>{option}</Text>
          </View>
        </ItemTapWidget>
      ))}
      <View style={styles.gap} />
      <ItemTapWidget onTap={() => NavigatorUtils.removeRoute(route)}>
        <View style={styles.row}>
          <Text style={styles.cancel}>取消</Text>
        </View>
      </ItemTapWidget>
      <BottomInset />
    </View>
  );
}

const styles = scaledStyles(() => ({
  option: { fontSize: sp(16), color: AppColors.black11 },
  gap: { height: w(8), backgroundColor: AppColors.greyF7 },
  cancel: { fontSize: sp(16), color: AppColors.black11, fontWeight: FontWeightExt.medium },
  sheet: { overflow: 'hidden', backgroundColor: AppColors.white },
  row: { height: w(64), alignItems: 'center', justifyContent: 'center' },
  line: { borderBottomWidth: 0.5, borderBottomColor: '#F2F2F2' },
}));
