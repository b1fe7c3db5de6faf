import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { TouchWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon } from '../../widgets/icon';

/** The header of the home page. It does not scroll with the feed. */
export function HomeAppBar({ onCustomerService }: { onCustomerService: () => void }) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={{ height: w(48) + top, paddingTop: top }}>
      <View style={styles.background}>
        {ImageUtil.loadAssetImage(R.assetsImagesHomeHomeTopRightBg, {
          width: '100%',
          height: w(92),
          fit: 'fill',
        })}
      </View>
      <View style={styles.row}>
        <View accessible accessibilityLabel="Terravo，BIM智能装修平台" style={styles.logo}>
          {ImageUtil.loadAssetImage(R.assetsImagesHomeHomeLogoWithText, { height: w(22) })}
          <Text style={AppTheme.grey6610}>BIM智能装修平台</Text>
        </View>
        <TouchWidget borderRadius={w(8)} onTap={onCustomerService}>
          <View style={styles.service}>
            <Icon name={R.assetsImagesHomeHomeTopRightCsIcon} size={22} />
            <Text style={AppTheme.grey3310PingFangSC}>客服</Text>
          </View>
        </TouchWidget>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  // Aligned to the bottom, so that on a device without a status bar the top of the picture is cut off.
  background: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'flex-end',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: w(16),
    paddingRight: w(8),
  },
  logo: { gap: w(2) },
  service: { alignItems: 'center', paddingHorizontal: w(8), paddingVertical: w(4) },
}));
