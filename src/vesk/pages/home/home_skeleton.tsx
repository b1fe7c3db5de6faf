import { type DimensionValue, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';

import { Global } from '../../config/global';
import { caseCard } from '../../widgets/case_card/case_card_size';
import { homeLayout } from './home_layout';
import { MenusBackground } from './home_menus';

const Block = ({ width, height, radius = 8 }: { width: DimensionValue; height: number; radius?: number }) => (
  <View style={{ width, height: w(height), borderRadius: w(radius), backgroundColor: '#E9ECEE' }} />
);

/** The placeholder of a menu: an icon with a name below. */
const Menu = ({ size, label }: { size: [width: number, height: number]; label: number }) => (
  <View style={styles.menu}>
    <Block width={w(size[0])} height={size[1]} />
    <Block width={w(label)} height={12} radius={4} />
  </View>
);

/** The placeholder of the recommended products: a card with a title and a row of products. */
const Products = () => (
  <View style={styles.products}>
    <View style={styles.productsTitle}>
      <Block width={w(72)} height={18} radius={4} />
    </View>
    <View style={styles.strip}>
      {[0, 1, 2].map(it => (
        <Block key={it} width={w(124)} height={206} />
      ))}
    </View>
  </View>
);

/** Shows until the feed has loaded. Its blocks have the places and sizes of the real rows. */
const HomeSkeleton = () => (
  <View accessible accessibilityRole="progressbar" accessibilityLabel="加载中" style={styles.page}>
    <View style={styles.menus}>
      <MenusBackground />
    </View>
    <View style={[styles.row, { height: w(96) }]}>
      {[0, 1, 2, 3].map(it => (
        <Menu key={it} size={[58, 50]} label={56} />
      ))}
    </View>
    <View style={[styles.row, { height: w(66) }]}>
      {[0, 1, 2, 3, 4].map(it => (
        <Menu key={it} size={[28, 24]} label={40} />
      ))}
    </View>
    <View style={[styles.tabs, { height: w(41) }]}>
      {[0, 1, 2, 3].map(it => (
        <Block key={it} width={w(32)} height={16} radius={4} />
      ))}
    </View>
    <View style={[styles.strip, { height: w(185) }]}>
      {[0, 1, 2].map(it => (
        <Block key={it} width={w(124)} height={165} />
      ))}
    </View>
    {Global.isLoginUserAccount() && <Products />}
    <Block width="100%" height={88} />
    <View style={styles.title}>
      <Block width={w(120)} height={18} radius={4} />
    </View>
    <View style={styles.row}>
      {[0, 1].map(it => (
        <Block key={it} width={caseCard.width} height={300} />
      ))}
    </View>
  </View>
);

export class HomePageStatusFactory extends DefaultPageStatusFactory {
  override fetchBusyStatusWidget() {
    return <HomeSkeleton />;
  }

  /** An empty feed offers a retry, as a failed one does. */
  override fetchEmptyStatusWidget() {
    return this.fetchErrorStatusWidget();
  }
}

const styles = scaledStyles(() => ({
  page: { flex: 1, paddingTop: w(10), paddingHorizontal: homeLayout.margin, overflow: 'hidden' },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  menu: { flex: 1, alignItems: 'center', gap: w(9) },
  tabs: { flexDirection: 'row', gap: w(20), paddingTop: w(7) },
  menus: { position: 'absolute', top: 0, left: 0, right: 0, height: w(161) },
  strip: { flexDirection: 'row', gap: homeLayout.gap },
  products: {
    height: w(267),
    marginBottom: w(20),
    paddingHorizontal: w(12),
    overflow: 'hidden',
    borderRadius: w(14),
    backgroundColor: AppColors.white,
  },
  productsTitle: { height: w(48), justifyContent: 'center' },
  title: { height: w(52), justifyContent: 'center' },
}));
