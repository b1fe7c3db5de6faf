import { type DimensionValue, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';

import { caseCard } from '../../widgets/case_card/case_card_size';
import { homeLayout } from './home_layout';

const Block = ({ width, height, radius = 8 }: { width: DimensionValue; height: number; radius?: number }) => (
  <View style={{ width, height: w(height), borderRadius: w(radius), backgroundColor: '#E9ECEE' }} />
);

/** The outlines of the feed, while there is nothing of it yet. */
const HomeSkeleton = () => (
  <View accessible accessibilityRole="progressbar" accessibilityLabel="加载中" style={styles.page}>
    <View style={styles.row}>
      {[0, 1, 2, 3].map(it => (
        <Block key={it} width={w(72)} height={72} radius={16} />
      ))}
    </View>
    <Block width="100%" height={150} radius={14} />
    <Block width="100%" height={88} />
    <Block width={w(120)} height={18} radius={4} />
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

  /** The feed offers another try even when it is empty. */
  override fetchEmptyStatusWidget() {
    return this.fetchErrorStatusWidget();
  }
}

const styles = scaledStyles(() => ({
  page: { flex: 1, gap: w(16), padding: homeLayout.margin, overflow: 'hidden' },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
}));
