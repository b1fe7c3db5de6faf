import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import type { DeviceResEntity } from '../../../entity/cameras/device_res_entity';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';

const ONLINE = ['#22D3B7', '#2BD7E1'] as const;
const NOT_ONLINE = ['#D8D8D8', '#B9B9B9'] as const;

export function CameraTile({ camera, onTap }: { camera: DeviceResEntity; onTap: () => void }) {
  const { equipmentPhoto, isOnline, statusTitle } = camera;
  return (
    <Pressable accessibilityRole="button" onPress={onTap} style={styles.tile}>
      <View style={styles.picture}>
        {equipmentPhoto ? (
          NetworkImageUtil.loadNetworkImage(equipmentPhoto)
        ) : (
          <View style={styles.frame}>
            <Icon
              name={isOnline ? R.assetsImagesMineCameraOnlineIcon : R.assetsImagesMineCameraOfflineIcon}
              size={44}
            />
          </View>
        )}
        {!!statusTitle && (
          <LinearGradient
            colors={isOnline ? ONLINE : NOT_ONLINE}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={styles.chip}
          >
            <Text style={AppTheme.white10}>{statusTitle}</Text>
          </LinearGradient>
        )}
      </View>
      <Text numberOfLines={1} style={[AppTheme.grey6612, styles.name]}>
        {camera.name || '摄像头'}
      </Text>
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  tile: { width: w(80), height: w(102), justifyContent: 'space-between' },
  picture: { height: w(80), borderRadius: w(4), overflow: 'hidden' },
  frame: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(4),
    borderWidth: 1,
    borderColor: AppColors.greyEE,
  },
  chip: {
    position: 'absolute',
    height: w(16),
    justifyContent: 'center',
    paddingHorizontal: w(5),
    borderBottomRightRadius: w(4),
  },
  name: { textAlign: 'center' },
}));
