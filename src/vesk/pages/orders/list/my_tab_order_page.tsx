import { View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ScaledTabBar } from '@/vesk_base/widgets/tabs/scaled_tab_bar';
import { ScaledTabView } from '@/vesk_base/widgets/tabs/scaled_tab_view';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { MyTabOrderPageArgs } from '../routes';
import { TabOrderPage } from './tab_order_page';

/** The titles of the tabs. The order status of a tab is its index minus one. */
const TITLES = ['全部', '待付款', '进行中', '已完成', '已取消'];

/** The user's orders, a tab for each status. */
export class MyTabOrderPage extends BaseScaffoldState<{ arg: MyTabOrderPageArgs | null }> {
  override buildAppBar() {
    return <VeskAppBar title="我的订单" onBack={() => NavigatorUtils.popUntil('/root')} />;
  }

  override buildBody() {
    const label = { fontSize: sp(14), color: AppColors.black11 };
    return (
      <ScaledTabView
        length={TITLES.length}
        initialIndex={this.props.arg?.tabIndex ?? 0}
        renderTabBar={controller => (
          <ScaledTabBar
            controller={controller}
            labels={TITLES}
            canDrag={false}
            labelStyle={{ ...label, fontWeight: '700' }}
            unselectedLabelStyle={label}
            labelPadding={styles.tab}
            indicator={<View style={styles.indicator} />}
          />
        )}
        renderPage={index => <TabOrderPage orderStatus={index - 1} />}
      />
    );
  }
}

const styles = scaledStyles(() => ({
  tab: { width: w(375) / TITLES.length, height: w(42), alignItems: 'center' },
  indicator: { width: w(20), height: w(3), borderRadius: w(2), backgroundColor: AppColors.theme },
}));
