/*
 * Draws small gradient pills with an icon and a label. `RoleBadge` and `CertificationBadge` only
 * choose a look, a text and a size; both hand these to the private `Badge`, which does the
 * drawing. A look pairs an icon with the two colours of a left-to-right gradient, and role types
 * without an entry of their own share a fallback look.
 */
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
/**
 * Keyed by role type. A missing key yields undefined, so `RoleBadge` falls back to `OTHER`: type 3
 * has no entry, and null is looked up as -1, which has none either.
 */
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

interface RoleProps {
  type: number | null;
  typeName: string | null;
  /** True for the larger size on profile pages. */
  isLarge?: boolean;
}

/** A person's role on the platform, such as designer or worker. */
export const RoleBadge = ({ type, typeName, isLarge = false }: RoleProps) => (
  <Badge look={LOOKS[type ?? -1] ?? OTHER} text={typeName} isLarge={isLarge} />
);

/** A qualification that the platform has verified. */
export const CertificationBadge = ({ text }: { text: string }) => (
  <Badge look={[R.assetsImagesMineDesignerHomeSmallIcon, BLUE]} text={text} isLarge />
);

/**
 * Declared below its users, which works because they refer to it only when rendering, after the
 * module has loaded. The large styles come last in each array, so they override the base; the icon
 * stays `w(11)` in both sizes.
 */
const Badge = ({
  look: [icon, colors],
  text,
  isLarge,
}: {
  look: Look;
  text: string | null;
  isLarge: boolean;
}) => (
  <LinearGradient
    colors={colors}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 0 }}
    style={[styles.badge, isLarge && styles.large]}
  >
    {ImageUtil.loadAssetImage(icon, { width: w(11), height: w(11) })}
    <Text numberOfLines={1} style={[styles.name, isLarge && styles.largeName]}>
      {text}
    </Text>
  </LinearGradient>
);

const styles = scaledStyles(() => ({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(1.5),
    maxWidth: '100%',
    height: w(14),
    paddingLeft: w(1.5),
    paddingRight: w(4),
    borderRadius: w(3),
  },
  name: { flexShrink: 1, fontSize: sp(10), lineHeight: sp(12), color: AppColors.white },
  large: { gap: w(2), height: w(18), paddingLeft: w(5), paddingRight: w(8) },
  largeName: { fontSize: sp(11), lineHeight: w(14) },
}));
