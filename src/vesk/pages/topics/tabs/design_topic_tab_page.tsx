import { useState } from 'react';
import { Text, View } from 'react-native';
import { TabView } from 'react-native-tab-view';

import { scaledStyles, screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { TAB_PAGES } from '@/vesk_base/widgets/tabs/tab_pages_style';
import { VeskCustomUnderlineTabIndicator, VeskTabBar } from '@/vesk_base/widgets/tabs/vesk_tab_bar';
import { VeskBgAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import type { DesignTopicTabPageArg } from '../routes';
import { DESIGN_CHANNEL } from '../topic_links';
import { startDwellTimer } from './dwell_timer';
import { TabCasePage, TabDesignPage } from './topic_list_pages';

/** A channel of topics, about designs or materials. One tab has its topics, the other one the cases of all of them. */
export class DesignTopicTabPage extends BaseScaffoldState<{ arg: DesignTopicTabPageArg }> {
  override initState() {
    this.addStop(startDwellTimer(this.props.arg, () => VeskApplication.routeObserver.top === this.route));
  }

  override buildAppBar() {
    return <VeskBgAppBar title={this.props.arg.title} bgImage={R.assetsImagesDesignIcDesignTopicAppbar} />;
  }

  override buildBody() {
    return <Tabs type={this.props.arg.type} first={this.props.arg.index === 1 ? 1 : 0} />;
  }
}

function Tabs({ type, first }: { type: number; first: number }) {
  const [index, setIndex] = useState(first);
  const [routes] = useState([
    { key: 'topics', title: type === DESIGN_CHANNEL ? '大师' : '产品' },
    { key: 'cases', title: '案例' },
  ]);
  return (
    <TabView
      lazy
      style={TAB_PAGES}
      initialLayout={{ width: screen.width }}
      navigationState={{ index, routes }}
      onIndexChange={setIndex}
      commonOptions={{
        label: ({ route, focused }) => (
          <Text style={focused ? AppTheme.black1116Med : AppTheme.black1116}>{route.title}</Text>
        ),
      }}
      renderScene={({ route }) =>
        route.key === 'topics' ? <TabDesignPage type={type} /> : <TabCasePage type={type} />
      }
      renderTabBar={props => (
        <View style={styles.bar}>
          <VeskTabBar
            {...props}
            style={styles.tabs}
            tabStyle={styles.tab}
            renderIndicator={it => (
              <VeskCustomUnderlineTabIndicator {...it} color={AppColors.theme} lineWidth={w(16)} />
            )}
          />
        </View>
      )}
    />
  );
}

const styles = scaledStyles(() => ({
  bar: { height: w(52), paddingHorizontal: w(100), borderBottomWidth: 0.5, borderBottomColor: '#F5F5F5' },
  tabs: { height: w(46.5) },
  tab: { minHeight: w(46.5), padding: 0, paddingTop: w(10) },
}));
