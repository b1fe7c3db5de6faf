/*
 * Shows the favourites in four tabs and switches the page between browsing and managing. One
 * shared view model holds the mode and the kind of the visible tab, and the view model of each tab
 * receives it in its constructor. The button in the app bar flips the mode; the tab strip, the
 * swipe lock and the removal bars follow from it. A change of tab goes to `showTab`, which records
 * the new kind and resets the mode, depending on whether that tab is empty.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget, useSelector } from '@/vesk_base/widgets/provider_widget';
import { ScaledTabBar } from '@/vesk_base/widgets/tabs/scaled_tab_bar';
import { ScaledTabView } from '@/vesk_base/widgets/tabs/scaled_tab_view';
import { ServerUnderlineTabIndicator } from '@/vesk_base/widgets/tabs/server_underline_tab_indicator';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { ALL_KINDS } from '../../api/favorites/favorites_apis';
import { ListVideo } from '../../entity/cases/design_video_entity';
import { AppTheme } from '../../res/theme/app_theme';
import { FavoritesTypedPage } from './favorites_typed_page';
import { FavoritesTypedPageViewModel } from './favorites_typed_page_view_model';
import { FavoritesViewModel, SelectMode } from './favorites_view_model';
import { Fold } from './fold';

const LABELS = ['全部', '图文', '视频', 'VR'];
/**
 * Runs parallel to LABELS: one index picks the label, the kind and the view model, so both arrays
 * need the same length and order. Index 2, for example, is '视频' with ListVideo.shortVideo.
 */
const KINDS = [ALL_KINDS, ListVideo.imgAndContent, ListVideo.shortVideo, ListVideo.panorama];

/** The user's favourites, in a tab for each kind. */
export class MyFavoritesPage extends BaseScaffoldState {
  /**
   * Must stay above `tabs`: field initialisers run in order, and the tabs take this object in
   * their constructors.
   */
  private readonly model = new FavoritesViewModel();
  /** The view models of the tabs. Each one loads when its tab is first shown. */
  private readonly tabs = KINDS.map(kind => new FavoritesTypedPageViewModel(kind, this.model));

  override buildAppBar() {
    return <VeskAppBar title="我的收藏" actions={<ManageSwitch model={this.model} />} />;
  }

  override buildBody() {
    return <ProviderWidget model={this.model} builder={model => <Tabs model={model} tabs={this.tabs} />} />;
  }
}

function ManageSwitch({ model }: { model: FavoritesViewModel }) {
  const mode = useSelector(model, it => it.selectMode);
  // In this mode there is nothing to manage. If the button were drawn, a press would lead straight
  // from Hide to Select, since `changeSelectMode` tests only for Select.
  if (mode === SelectMode.Hide) return null;
  return (
    <Pressable accessibilityRole="button" style={styles.switch} onPress={() => model.changeSelectMode()}>
      <Text style={AppTheme.grey3314}>{mode === SelectMode.Select ? '取消' : '管理'}</Text>
    </Pressable>
  );
}

function Tabs({ model, tabs }: { model: FavoritesViewModel; tabs: FavoritesTypedPageViewModel[] }) {
  // Manage mode holds the user on the current tab: swiping is off and the tab strip folds away, so
  // the ticks and the open removal bar keep belonging to the same list.
  const isSelecting = useSelector(model, it => it.isSelecting);
  return (
    <>
      <View style={styles.line} />
      <ScaledTabView
        length={tabs.length}
        initialIndex={0}
        swipeEnabled={!isSelecting}
        onTabChange={index => model.showTab(tabs[index]!)}
        renderTabBar={controller => (
          <Fold isOpen={!isSelecting} height={w(50)} towards="top">
            <ScaledTabBar
              controller={controller}
              labels={LABELS}
              canDrag={false}
              labelStyle={{ fontSize: sp(16), color: AppColors.black11, fontWeight: FontWeightExt.medium }}
              unselectedLabelStyle={{ fontSize: sp(13), color: '#696D70' }}
              labelPadding={styles.label}
              indicator={
                <ServerUnderlineTabIndicator thickness={2} width={w(16)} insets={{ bottom: w(8) }} />
              }
              style={styles.strip}
            />
          </Fold>
        )}
        renderPage={index => <FavoritesTypedPage model={tabs[index]!} />}
      />
    </>
  );
}

const styles = scaledStyles(() => ({
  switch: { padding: w(12) },
  line: { height: w(1), backgroundColor: AppColors.greyF7 },
  strip: { marginHorizontal: w(6) },
  label: { alignItems: 'center', width: w(60), height: w(50) - 2 },
}));
