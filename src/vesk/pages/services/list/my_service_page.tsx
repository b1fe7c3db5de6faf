/*
 * Shows the bought services as a paged list of cards and keeps it up to date. The view model owns
 * the entries; events, the return to the foreground and a visit to a camera's page all make it
 * load again. `PagedList` redraws the list from the model, and the cards report taps through one
 * shared `actions` object. Most taps are tracked first and then open a page or a chat.
 */
import { FlatList } from 'react-native';

import { onReturn } from '@/platform/app/on_return';
import { inWindow, scaledStyles, w } from '@/platform/screen';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { PagedList } from '@/vesk_base/widgets/refresh/paged_list';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';
import { NotifyServerStatusChangedEvent } from '@/vesk_im/event/channel_event';
import { BindCompleteEvent, CommentRefreshEvent } from '@/vesk_webview/event/web_events';

import type { DeviceResEntity } from '../../../entity/cameras/device_res_entity';
import { pushDeviceDetail } from '../../cameras/push_device_detail';
import type { CardActions } from '../card/card_actions';
import { MyServiceListItemWidget } from '../card/my_service_list_item_widget';
import type { MineServeBean } from '../mine_serve_bean';
import { contactFromServiceList, trackServiceClick } from '../service_contacts';
import {
  openServiceComment,
  openServiceDetail,
  openServiceHelp,
  openServiceProgress,
} from '../service_pages';
import { MyServiceViewModel } from './my_service_view_model';

/**
 * Serves both comment actions of the card, so writing and reading an evaluation are tracked under
 * the same name.
 */
function openComment(bean: MineServeBean) {
  trackServiceClick('点击评价');
  openServiceComment(bean);
}

/** All services that the user has bought. */
export class MyServicePage extends BaseScaffoldState {
  private readonly model = new MyServiceViewModel();

  /**
   * Kept in a field, so that the cards receive the same object on each render.
   */
  private readonly actions: CardActions = {
    serviceDetailOnTap(bean) {
      trackServiceClick(bean.isWorkerService ? '工人服务详情' : '其他角色服务详情');
      openServiceDetail(bean);
    },
    cameraProgress(bean) {
      trackServiceClick('在线管家');
      openServiceProgress(bean);
    },
    // An arrow function, because `this` must be the page here; in a method of this literal it
    // would be the `actions` object.
    cameraOnTap: (camera, index) => void this.openCamera(camera, index),
    // Not tracked here, since `contactFromServiceList` tracks by itself, depending on the chat
    // that it chooses.
    connectOnTap: bean => void contactFromServiceList(bean),
    helpOnTap: openServiceHelp,
    onTapComment: openComment,
    onCheckComment: openComment,
  };

  override get bgColor() {
    return AppColors.greyF7;
  }

  /** Refreshes after changes of a service: its card must not offer what the user has just completed elsewhere. */
  override initState() {
    for (const event of [BindCompleteEvent, NotifyServerStatusChangedEvent])
      this.on(event, () => this.model.refresh());
    // This event also occurs without the wish to refresh; then `isRefresh` is falsy and the list
    // stays as it is.
    this.on(CommentRefreshEvent, ({ isRefresh }) => isRefresh && this.model.refresh());
    // Refresh on the return to the foreground, but only while one page is loaded: a refresh drops further pages, and
    // the user would lose the scroll position.
    this.addStop(
      onReturn(() => void (this.model.list.length <= this.model.pageSize && this.model.refreshQuietly())),
    );
    this.on(NetworkReturnedEvent, () => this.model.retryFailedRefresh());
  }

  private async openCamera(camera: DeviceResEntity, index: number) {
    trackServiceClick('服务卡列表中的摄像头');
    // Only a result of exactly `false` skips the refresh. The page may have been closed during the
    // wait, and then it must not show a loading indicator.
    if ((await pushDeviceDetail(camera, index)) === false || !this.mounted) return;
    this.showLoading();
    await this.model.refresh();
    this.hideLoading();
  }

  override buildAppBar() {
    return <VeskAppBar title="我的服务" />;
  }

  /**
   * `FlatList` skips rendering while its props are shallowly equal, so `extraData` carries the
   * refresh count to get the rows redrawn. A service without an id takes its key from its
   * position, such as "at 3".
   */
  override buildBody() {
    return (
      <PagedList
        model={this.model}
        reachesBottom
        footer={this.buildLoadMoreView({ noDataText: '' })}
        builder={m => (
          <FlatList
            data={m.list}
            extraData={inWindow(m.refreshCount)}
            keyExtractor={(it, index) => String(it.entity.id ?? `at ${index}`)}
            initialNumToRender={4}
            contentContainerStyle={styles.list}
            renderItem={({ item }) => <MyServiceListItemWidget serveBean={item} actions={this.actions} />}
          />
        )}
      />
    );
  }
}

const styles = scaledStyles(() => ({ list: { gap: w(12), paddingHorizontal: w(16), paddingTop: w(12) } }));
