/*
 * Shows the stages of a construction as a strip of tabs above a scrolling list of cards. The view
 * model loads the stages and owns both scroll controllers, while this class connects it to the
 * page's events and builds the widgets. The provider widget starts the first load and builds the
 * body from the model. Later events refresh the report quietly, which keeps the current content if
 * the request fails.
 */
import { View } from 'react-native';

import type { LifecycleState } from '@/platform/app/app_life_types';
import { scaledStyles, w } from '@/platform/screen';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { keepPageAwake } from '@/vesk_base/router/keep_page_awake';
import { BasePureWidgetState } from '@/vesk_base/widgets/base_pure_widget_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';
import { NotifyServerStatusChangedEvent } from '@/vesk_im/event/channel_event';

import { underAppBar } from '../../factory/under_app_bar';
import { BuildProgressPageVM } from './build_progress_page_vm';
import { GroupChatButton } from './group_chat_button';
import type { BuildProgressPageArgs } from './routes';
import { ScrolledList } from './scrolled_list';
import { TabsItemWidget } from './tabs_item_widget';
import { WorkProcessItemWidget } from './work_process_item_widget';

/**
 * Shared by the status views and the loaded page, so the title stays the same when one replaces
 * the other.
 */
const TITLE = '施工进度查看';

/** The stages of one construction, as tabs above cards. */
export class BuildProgressPage extends BasePureWidgetState<{ arg: BuildProgressPageArgs }> {
  /**
   * Created once from the first props, so a later change of `arg` does not reach it.
   */
  private readonly vm = new BuildProgressPageVM(this.props.arg);

  override initState() {
    this.addStop(keepPageAwake(this.route!));
    this.vm.initListeners();
    // Needs no idle check: a successful refresh stores the report and sets the model idle, and a
    // failed one changes nothing.
    this.on(NotifyServerStatusChangedEvent, () => this.vm.refreshQuietly());
    // Only while the stages are visible: after a failed load, the status view retries by itself.
    this.on(NetworkReturnedEvent, () => this.vm.idle && this.vm.refreshQuietly());
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    // The promise can be dropped because the refresh catches a failed load itself.
    if (state === 'resumed') void this.vm.refreshQuietly();
  }

  override buildBody() {
    // Serves as both the first load and the retry after a failure.
    const load = () => void this.vm.initData();
    return (
      <ProviderWidget
        model={this.vm}
        onModelReady={load}
        pageStatusFactory={underAppBar(new DefaultPageStatusFactory({ onRetry: load }), { title: TITLE })}
        builder={() => this.buildPageBody()}
      />
    );
  }

  private buildPageBody() {
    // Read anew on each build, so that a refreshed report reaches the tabs and cards.
    const { stages, tabListController, cardListController } = this.vm;
    const { imGroupId } = this.props.arg;
    // Both lists must show all stages in the same order, because the view model uses one index for
    // a tab and its card. Filtering only one of them would make a tap scroll to the wrong stage.
    return (
      <>
        <VeskAppBar title={TITLE} actions={imGroupId ? <GroupChatButton imGroupId={imGroupId} /> : null} />
        <View accessibilityRole="tablist" style={styles.strip}>
          <ScrolledList horizontal scroller={tabListController} contentContainerStyle={styles.tabs}>
            {stages.map((stage, index) => (
              <TabsItemWidget key={index} index={index} nameText={stage.name ?? ''} />
            ))}
          </ScrolledList>
        </View>
        <ScrolledList
          testID="stages"
          scroller={cardListController}
          style={styles.list}
          contentContainerStyle={styles.cards}
        >
          {stages.map((stage, index) => (
            <WorkProcessItemWidget key={index} index={index} stage={stage} />
          ))}
        </ScrolledList>
      </>
    );
  }
}

/**
 * `zIndex` lifts the strip above the list, which comes later and would otherwise cover its shadow.
 */
const styles = scaledStyles(() => ({
  strip: {
    zIndex: 1,
    height: w(72),
    backgroundColor: AppColors.white,
    boxShadow: '0 4px 6px -2px #0000000F',
  },
  tabs: { paddingLeft: w(16), paddingRight: w(12), alignItems: 'center' },
  list: { backgroundColor: AppColors.greyF7 },
  cards: { paddingHorizontal: w(16), paddingBottom: w(60) },
}));
