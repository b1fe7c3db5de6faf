import { LinearGradient } from 'expo-linear-gradient';
import { Text } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { R } from '../../res/r';

const BLUE = ['#40AFF5', '#4C95F1'] as const;
const GOLD = ['#E4BE70', '#D7B266'] as const;
const GREEN = ['#38DDC0', '#2ECF96'] as const;

type Look = [icon: string, colors: readonly [string, string]];

const OTHER: Look = [R.assetsImagesHomeIcHomeTypeOther, ['#8E89FF', '#726CFD']];
const LOOKS: Record<number, Look> = {
  1: [R.assetsImagesHomeIcHomeTypeDesign, BLUE],
  2: [R.assetsImagesHomeIcHomeCustomDesign, BLUE],
  4: [R.assetsImagesHomeIcHomeConstructionConsultant, GOLD],
  12: [R.assetsImagesHomeIcHomeRoomSurveyor, GREEN],
  14: [R.assetsImagesHomeIcHomeTypeWorker, GOLD],
  16: [R.assetsImagesHomeIcHomeMaterialConsultant, GREEN],
  17: [R.assetsImagesHomeIcHomeConstructionManager, GOLD],
  18: [R.assetsImagesHomeIcHomeTypeDesignAdviser, BLUE],
  21: [R.assetsImagesHomeIcHomeCustomizedMaterialsConsultant, GREEN],
};

/** What somebody does on the platform. */
export function RoleBadge({ type, typeName }: { type: number | null; typeName: string | null }) {
  const [icon, colors] = LOOKS[type ?? -1] ?? OTHER;
  return (
    <LinearGradient colors={colors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.badge}>
      {ImageUtil.loadAssetImage(icon, { width: w(11), height: w(11) })}
      <Text style={styles.name}>{typeName}</Text>
    </LinearGradient>
  );
}

const styles = scaledStyles(() => ({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(1.5),
    height: w(14),
    paddingLeft: w(1.5),
    paddingRight: w(4),
    borderRadius: w(3),
  },
  name: { fontSize: sp(10), lineHeight: sp(12), color: AppColors.white },
}));
