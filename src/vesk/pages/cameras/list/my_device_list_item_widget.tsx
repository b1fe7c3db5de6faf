import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { MDivide } from '@/vesk_base/widgets/small_widgets';

import type { DeviceResEntity } from '../../../entity/cameras/device_res_entity';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';

export const MyDeviceListItemWidget = ({ device, onTap }: { device: DeviceResEntity; onTap: () => void }) => (
  <Pressable accessibilityRole="button" onPress={onTap} style={styles.card}>
    <View style={styles.row}>
      <Icon name={R.assetsImagesMineIcMineMyDevice} size={40} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {device.name || '摄像头'}
        </Text>
        <Text numberOfLines={1} style={AppTheme.grey9912}>
          {device.estateName}
        </Text>
      </View>
      <Text style={[styles.status, device.isOnline && styles.online]}>{device.statusTitle}</Text>
    </View>
    <MDivide color={AppColors.greyEE} />
  </Pressable>
);

const styles = scaledStyles(() => ({
  card: {
    paddingHorizontal: w(16),
    paddingBottom: w(24),
    borderRadius: w(10),
    backgroundColor: AppColors.white,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: w(12), paddingVertical: w(16) },
  texts: { flex: 1, gap: w(2) },
  name: { color: AppColors.black11, fontSize: sp(16), fontWeight: 'bold' },
  status: { color: AppColors.grey99, fontSize: sp(13) },
  online: { color: '#2BD7E1' },
}));
