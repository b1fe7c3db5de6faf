/*
 * Builds the "mine" tab around one model, which starts loading when it is ready and redraws the
 * content when it notifies. The blurred avatar lies at the back, the refreshable list scrolls over
 * it, and the floating bar comes last so that it covers both. Scrolling feeds the offset into the
 * model, and the bar reads its opacity from there, so the list and the bar do not know each other.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { ProviderWidget, useModel, useSelector } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { RootTab, RootViewModel } from '../../../view_model/root_view_model';
import { BlurAvatar, FloatingAppBar, MineHeader } from './mine_header';
import { MineViewModel } from './mine_view_model';
import { MoreFunctions } from './more_functions';
import { MyHouseWidget } from './my_house_widget';
import { MyOrderWidget } from './my_order_widget';

/** The third tab: the user's orders, houses and further functions. */
export class MinePage extends BaseState {
  private readonly model = new MineViewModel();

  override get isPageObserver() {
    return false;
  }

  override initState() {
    super.initState();
    // Tied to the creation of the page, so returning to a tab that is still mounted does not send
    // the event again.
    void VeskEventTracker.trackCustomEvent('myPageView', { pageSource_var: '-' });
  }

  override render() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.initData()}
        pageStatusFactory={new DefaultPageStatusFactory()}
        builder={m => (
          <MineContent model={m} refreshHeader={this.buildRefreshView({ isPrimaryColor: false })} />
        )}
      />
    );
  }
}

/**
 * The inset is a margin of the refresher only, so the list starts below the status bar while the
 * backdrop reaches behind it. `onRetry` is passed only while the houses are unknown, which lets
 * `MyHouseWidget` distinguish that state from a known but empty list. A retry refreshes the whole
 * page, not just the houses.
 */
const MineContent = ({ model, refreshHeader }: { model: MineViewModel; refreshHeader: ReactNode }) => (
  <View style={styles.page}>
    <LightStatusBar />
    <BlurAvatar url={model.personInfo?.avatar} />
    <SmartRefresher
      controller={model.refreshController}
      header={refreshHeader}
      style={{ marginTop: useSafeAreaInsets().top }}
      onRefresh={() => model.refreshPage()}
    >
      <ScrollView
        showsVerticalScrollIndicator={false}
        onScroll={event => model.onScroll(event.nativeEvent.contentOffset.y)}
      >
        <MineHeader />
        <LinearGradient colors={[AppColors.white, AppColors.greyF7]} style={styles.panel}>
          <MyOrderWidget />
          <MyHouseWidget
            houses={model.houseList}
            onRetry={model.areHousesUnknown ? () => model.refreshPage() : undefined}
          />
          <MoreFunctions model={model} />
        </LinearGradient>
      </ScrollView>
    </SmartRefresher>
    <FloatingAppBar model={model} />
  </View>
);

/** White text in the status bar, only while this tab is visible: the other tabs need dark text. */
function LightStatusBar() {
  // Needs a `RootViewModel` from a provider above, even when the tab is shown on its own.
  // `LoneMinePage` therefore provides one and sets its index to `RootTab.mine`, without which this
  // comparison could fail and the text would not turn white.
  const isShown = useSelector(useModel(RootViewModel), it => it.currentIndex === RootTab.mine);
  return isShown && <StatusBar barStyle="light-content" />;
}

const styles = scaledStyles(() => ({
  page: { flex: 1, backgroundColor: AppColors.greyF7 },
  panel: {
    gap: w(32),
    paddingTop: w(32),
    paddingBottom: w(104),
    borderTopLeftRadius: w(20),
    borderTopRightRadius: w(20),
  },
}));
