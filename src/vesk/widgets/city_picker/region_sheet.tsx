import { Text, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { h, scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';

import type { Result } from '../../entity/houses/region';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { IconButton } from '../icon';
import { ChineseMainlandPage } from './chinese_mainland_page';

interface Props {
  current: Result | null;
  onResult: (result: Result) => void;
  /** The panel's style. */
  style?: ViewStyle;
}

export const showRegionSheet = (props: Props) =>
  void showModalBottomSheet(close => <RegionSheet {...props} onClose={() => close()} />);

function RegionSheet({ current, onResult, style, onClose }: Props & { onClose: () => void }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.panel, style, { paddingBottom: bottom }]}>
      <View style={styles.header}>
        <Text accessibilityRole="header" style={AppTheme.black1116Med}>
          请选择所在地区
        </Text>
        <IconButton name={R.assetsImagesHomeIcHomeSelectClosed} size={40} label="关闭" onPress={onClose} />
      </View>
      <ChineseMainlandPage
        initialProvince={current?.provinceName}
        initialCity={current?.cityName}
        initialArea={current?.areaName}
        onResult={onResult}
      />
    </View>
  );
}

const styles = scaledStyles(() => ({
  panel: {
    height: h(620),
    overflow: 'hidden',
    borderTopLeftRadius: w(12),
    borderTopRightRadius: w(12),
    backgroundColor: AppColors.white,
  },
  header: {
    height: w(52),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: w(16),
    paddingRight: w(4),
  },
}));
