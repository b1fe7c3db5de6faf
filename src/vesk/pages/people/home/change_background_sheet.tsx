import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';

import { AppTheme } from '../../../res/theme/app_theme';

export function showChangeBgBottomSheet(onChange: () => void) {
  void showSheet<boolean>(close => <Choices close={close} />).then(isWanted => isWanted && onChange());
}

const Choices = ({ close }: { close: (isWanted: boolean) => void }) => (
  <View style={[styles.sheet, { paddingBottom: useSafeAreaInsets().bottom }]}>
    <Pressable accessibilityRole="button" style={styles.change} onPress={() => close(true)}>
      <Text style={AppTheme.black1116}>更换背景图</Text>
    </Pressable>
    <View style={styles.band} />
    <Pressable accessibilityRole="button" style={styles.cancel} onPress={() => close(false)}>
      <Text style={AppTheme.black1116}>取消</Text>
    </Pressable>
  </View>
);

const styles = scaledStyles(() => ({
  sheet: {
    minHeight: w(150),
    borderTopLeftRadius: w(16),
    borderTopRightRadius: w(16),
    backgroundColor: AppColors.white,
  },
  change: { alignItems: 'center', paddingTop: w(14), paddingBottom: w(18) },
  band: { height: w(10), backgroundColor: '#F4F4F4' },
  cancel: { alignItems: 'center', paddingVertical: w(20) },
}));
