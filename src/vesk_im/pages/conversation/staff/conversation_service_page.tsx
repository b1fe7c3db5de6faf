/*
 * Shows the staff's chats, either as one list or, for customer service agents, as two tabs with
 * unread numbers. The role decides the whole structure, including where the app bar is drawn. With
 * tabs, the page provides a `ConversationServiceViewModel` and starts it, and each `TabLabel`
 * reads its number from there. The lists themselves are left to `StaffList`, which is told the
 * kind of chats to show.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { SceneMap, type TabDescriptor, TabView } from 'react-native-tab-view';

import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget, useModel, useSelector } from '@/vesk_base/widgets/provider_widget';
import { TAB_PAGES } from '@/vesk_base/widgets/tabs/tab_pages_style';
import { VeskTabBar } from '@/vesk_base/widgets/tabs/vesk_tab_bar';

import { ConversationServiceTitleType as Kind } from '../../../config/vesk_im_config';
import { imContext } from '../../../im_context';
import { CustomUnderlineTabIndicator } from '../../../widgets/custom_underline_tab_indicator';
import { ConversationAppBar } from '../conversation_app_bar';
import { RedDotWidget } from '../row/red_dot_widget';
import { ConversationServiceViewModel } from './conversation_service_view_model';
import { StaffList } from './staff_list';

interface Tab {
  key: Kind;
  title: string;
}

const TABS: Tab[] = [
  { key: Kind.advisory, title: '咨询' },
  { key: Kind.service, title: '服务' },
];

/**
 * Created once, outside any component. Calling `SceneMap` during a render would produce new scene
 * types each time, and both lists would be mounted afresh.
 */
const renderScene = SceneMap({
  [Kind.advisory]: () => <StaffList kind={Kind.advisory} />,
  [Kind.service]: () => <StaffList kind={Kind.service} />,
});

const TAB_OPTIONS: TabDescriptor<Tab> = {
  label: ({ route, focused }) => <TabLabel tab={route} isSelected={focused} />,
};

/** The staff's chats: two tabs for the agents of the customer service, one list for all other staff. */
export class ConversationServicePage extends BaseScaffoldState<{ isTab?: boolean }> {
  /**
   * Read once when the page is created, so app bar and body agree for as long as the page lives.
   */
  private readonly hasTabs = imContext.isCustomerServiceRole;
  private readonly model = new ConversationServiceViewModel();

  /**
   * False while the page is embedded as a tab, true when it is opened by itself.
   */
  override get isPageObserver() {
    return !this.props.isTab;
  }

  override buildAppBar() {
    // With tabs this gives false, because `AgentTabs` draws the app bar as its tab bar. Returning
    // one here too would show two.
    return !this.hasTabs && <ConversationAppBar showSearch />;
  }

  override buildBody() {
    if (!this.hasTabs) return <StaffList kind={Kind.message} />;
    // The provider must enclose `AgentTabs`, since the labels look the model up. Without tabs the
    // model is neither provided nor started.
    return <ProviderWidget model={this.model} onModelReady={m => m.start()} builder={() => <AgentTabs />} />;
  }
}

/** An agent's two lists of chats. Both stay mounted, since each keeps track of the waiting times of its rows. */
function AgentTabs() {
  const [index, setIndex] = useState(0);
  // The initial width lets the tabs be laid out before the view has been measured. Both scenes
  // mount at the start because `lazy` is not set.
  return (
    <TabView
      style={TAB_PAGES}
      initialLayout={{ width: screen.width }}
      navigationState={{ index, routes: TABS }}
      onIndexChange={setIndex}
      commonOptions={TAB_OPTIONS}
      renderScene={renderScene}
      renderTabBar={props => (
        <ConversationAppBar
          showSearch
          tabs={
            <VeskTabBar
              {...props}
              scrollEnabled
              tabStyle={styles.tab}
              renderIndicator={it => (
                <CustomUnderlineTabIndicator {...it} color={AppColors.black11} thickness={w(4)} />
              )}
            />
          }
        />
      )}
    />
  );
}

function TabLabel({ tab, isSelected }: { tab: Tab; isSelected: boolean }) {
  // Each label selects its own number, so a change in one tab leaves the selected value of the
  // other as it was.
  const count = useSelector(useModel(ConversationServiceViewModel), it =>
    tab.key === Kind.advisory ? it.leftRedDotNum : it.rightRedDotNum,
  );
  return (
    <View>
      <Text style={[styles.label, isSelected && styles.selected]}>{tab.title}</Text>
      <View style={styles.badge}>
        <RedDotWidget count={count} />
      </View>
    </View>
  );
}

/**
 * The badge lies outside the flow and does not move the title. Its box has a fixed width with the
 * content at the right end, so a longer number such as 99+ grows to the left while the right edge
 * stays in place.
 */
const styles = scaledStyles(() => ({
  tab: { width: w(68), minHeight: w(52), padding: 0, paddingTop: w(8) },
  label: { color: AppColors.grey66, fontSize: sp(18), lineHeight: sp(24) },
  selected: { color: AppColors.black11, fontWeight: FontWeightExt.medium },
  badge: { position: 'absolute', top: -w(13), right: -w(16), width: w(32), alignItems: 'flex-end' },
}));
