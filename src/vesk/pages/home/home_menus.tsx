import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { ExposureDetector } from '@/exposure/exposure_detector';
import { measureAgain } from '@/exposure/exposure_detector_controller';
import { scaledStyles, w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { usePress } from '@/vesk_base/widgets/buttons/use_press';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import type { MaterialSubRouteEntity } from '../../entity/home/home_entities';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { DataExposure, indexLocationClick, indexLocationPageView } from './home_analytics';
import { homeLayout } from './home_layout';
import { openMenu } from './open_menu';

const MOST_BIG = 4;
/** Up to this many small menus fit on the screen. More are drawn narrower, so that the next one peeks in. */
const FITTING_SMALL = 5;

interface Props {
  menus: MaterialSubRouteEntity[];
  exposureVersion: () => number;
}

/** The row of big menus and the strip of small ones below it. */
export function HomeMenus({ menus, exposureVersion }: Props) {
  if (!menus.length) return null;
  const ofStyle = (style: string) => menus.filter(it => it.config?.style === style);
  const small = ofStyle('2');
  const cell = (menu: MaterialSubRouteEntity, position: number, size: 'big' | 'small') => (
    <Menu
      key={`${menu.id}${position}`}
      {...{ menu, position, size, exposureVersion }}
      isNarrow={small.length > FITTING_SMALL}
    />
  );
  return (
    <View>
      <MenusBackground />
      <View style={styles.bigRow}>
        {ofStyle('1')
          .slice(0, MOST_BIG)
          .map((menu, index) => cell(menu, index, 'big'))}
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        onScroll={measureAgain}
        contentContainerStyle={styles.smallRow}
        style={styles.strip}
      >
        {small.map(menu =>
          cell(
            menu,
            menus.findIndex(it => it.name === menu.name),
            'small',
          ),
        )}
      </ScrollView>
    </View>
  );
}

/** Continues the background of the header above. */
export const MenusBackground = () => (
  <View style={styles.background}>
    {ImageUtil.loadAssetImage(R.assetsImagesHomeIcHomeHeaderBg, {
      width: '100%',
      height: '100%',
      fit: 'fill',
    })}
  </View>
);

interface MenuProps {
  menu: MaterialSubRouteEntity;
  /** Index for analytics: that of a big menu in its row, and that of a small one among all menus. */
  position: number;
  size: 'big' | 'small';
  /** Whether a small menu is drawn narrower, because not all of them fit on the screen. */
  isNarrow: boolean;
  exposureVersion: () => number;
}

function Menu({ menu, position, size, isNarrow, exposureVersion }: MenuProps) {
  const businessType = menu.config?.typeName ?? '';
  const place = {
    businessType,
    homePageName: '灯笼区域',
    position: String(position + 1),
    flowName: menu.name,
  };
  const { tap } = usePress(() => {
    void VeskEventTracker.trackCustomEvent('channelPageView', {
      businessType_var: businessType,
      channelId_var: String(menu.id),
      channelName_var: menu.name,
    });
    indexLocationClick(DataExposure.HomeEntrance, place);
    return openMenu(menu);
  });
  const isBig = size === 'big';
  return (
    <ExposureDetector
      exposureKey={() => `灯笼区域${position}${exposureVersion()}`}
      onExposure={() => indexLocationPageView(DataExposure.HomeEntrance, place)}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={menu.name ?? '菜单'}
        style={({ pressed }) => [
          isBig ? styles.big : styles.small,
          !isBig && isNarrow && styles.narrow,
          pressed && styles.pressed,
        ]}
        onPress={tap}
      >
        {NetworkImageUtil.loadNetworkImage(menu.icon, {
          width: w(isBig ? 88 : 34),
          height: w(isBig ? 60 : 34),
          fit: 'contain',
          useOriginImg: false,
          scaleRatio: 100,
          customHolderWidget: <View />,
          customErrorWidget: <View style={styles.holder} />,
        })}
        <Text numberOfLines={1} style={isBig ? styles.bigName : styles.smallName}>
          {menu.name}
        </Text>
      </Pressable>
    </ExposureDetector>
  );
}

const styles = scaledStyles(() => ({
  background: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  bigRow: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: w(6),
    paddingTop: w(6),
  },
  strip: { marginTop: w(12), marginBottom: w(4) },
  smallRow: { flexGrow: 1, justifyContent: 'space-around', paddingHorizontal: homeLayout.margin - w(4) },
  big: { alignItems: 'center', gap: w(2), width: w(88) },
  small: { alignItems: 'center', gap: w(6), width: w(72) },
  narrow: { width: w(65) },
  bigName: { ...AppTheme.grey3314Med, lineHeight: w(20) },
  smallName: { ...AppTheme.grey6612, lineHeight: w(17) },
  pressed: { opacity: 0.6, transform: [{ scale: 0.96 }] },
  holder: { flex: 1, borderRadius: w(12), backgroundColor: '#FFFFFF99' },
}));
