/*
 * Draws the selector for the three service categories as tabs. It holds no selection of its own:
 * the parent passes the selected type, and a press only reports the pressed type, so the look
 * changes once the parent renders again with the new value.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import { SuperType } from '../../../api/services/service_list_apis';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { TwoStateIcon } from '../../../widgets/icon';

/**
 * Each row holds the type, the title, the plain icon and the selected icon, in the order of the
 * cards on screen. `as const` keeps the rows as tuples, which gives each destructured part its
 * exact type.
 */
const CATEGORIES = [
  [SuperType.design, '设计', R.assetsImagesMineIcMineHouseSheji, R.assetsImagesMineIcMineHouseShejiSelected],
  [
    SuperType.construction,
    '施工',
    R.assetsImagesMineIcMineHouseShigong,
    R.assetsImagesMineIcMineHouseShigongSelected,
  ],
  [
    SuperType.material,
    '材料',
    R.assetsImagesMineIcMineHouseCailiao,
    R.assetsImagesMineIcMineHouseCailiaoSelected,
  ],
] as const;

/** Three cards side by side; the selected one points down at its services. */
export const DatumSelectorWidget = ({
  selected,
  onSelected,
}: {
  selected: SuperType;
  onSelected: (type: SuperType) => void;
}) => (
  <View accessibilityRole="tablist" style={styles.row}>
    {CATEGORIES.map(([type, title, icon, selectedIcon]) => {
      const isSelect = type === selected;
      // Drawn before the icon and the title, so it lies behind them; `fill` stretches it to either
      // card height.
      const ground = isSelect
        ? R.assetsImagesDigitalHomeServiceSharpcornersBg
        : R.assetsImagesDigitalHomeServiceNocornersBg;
      return (
        <Pressable
          key={type}
          accessibilityRole="tab"
          aria-selected={isSelect}
          onPress={() => onSelected(type)}
          style={[styles.card, isSelect && styles.selected]}
        >
          <View style={StyleSheet.absoluteFill}>
            {ImageUtil.loadAssetImage(ground, { width: '100%', height: '100%', fit: 'fill' })}
          </View>
          <TwoStateIcon off={icon} on={selectedIcon} isOn={isSelect} size={32} />
          <Text numberOfLines={1} style={isSelect ? AppTheme.white13Med : AppTheme.black1113Med}>
            {title}
          </Text>
        </Pressable>
      );
    })}
  </View>
);

/**
 * The selected card is 86 high and the others 78, so it hangs 8 below them. The negative margin
 * pulls the following content up by 6, which leaves 2 of these 8 below the plain cards, before any
 * spacing of the parent.
 */
const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: w(8), marginBottom: w(-6) },
  card: { flex: 1, height: w(78), alignItems: 'center', gap: w(4), paddingTop: w(12) },
  selected: { height: w(86) },
}));
