import { AudioManagerPlugin } from '@/audio_manager/audio_manager_plugin';
import { LogUtil } from '@/platform/log_util';
import { keepPageAwake } from '@/vesk_base/router/keep_page_awake';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseState } from '@/vesk_base/widgets/base_state';

import { HiddenLiveWindowEvent, UpdateLiveConfigEvent } from '../../../event/live_event';
import { PubLiveGioManage } from '../../../utils/live/pub_live_gio_manage';
import { VeskIMApplication } from '../../../vesk_im_application';
import { SendStoreListPage } from '../../live_shop/send_store_list_page';
import { CoStreamFlow } from '../co_stream/co_stream_flow';
import { LiveRoom } from './live_room';
import type { PublicLiveArg } from './public_live_arg';
import { RoomLayers } from './room_layers';

const stack = VeskApplication.routeObserver;

/** One public live room of the feed. */
export class PubLivePage extends BaseState<{ arg: PublicLiveArg }> {
  private readonly room = new LiveRoom(this.props.arg);
  private readonly flow = new CoStreamFlow(this.room, () => this.route);
  private isHidden = false;

  override initState() {
    // A payment in an earlier room may have left this flag at true.
    VeskIMApplication.instance.setNoHideDragLive = false;
    this.room.open();
    this.flow.initListenEventBus();
    this.addStop(keepPageAwake(this.route!));
    this.addStop(stack.addListener(() => this.followSight()));
    this.followSight();
    AudioManagerPlugin.requestAudioFocus().catch(error => LogUtil.v(error));
    this.on(UpdateLiveConfigEvent, ({ item }) => {
      if (item.roomLiveMediaVO?.roomId === this.room.vm.live?.roomId) return this.room.join();
    });
  }

  override didPushNext() {
    this.room.chat.isTopPage = false;
    super.didPushNext();
  }

  override didPopNext() {
    this.room.chat.isTopPage = true;
    super.didPopNext();
  }

  override dispose() {
    LogUtil.v('直播间页面销毁');
    if (this.isHidden) {
      // The floating window closes too, since a tap on it would lead back to this page. After a payment it stays open.
      if (VeskIMApplication.instance.setNoHideDragLive) this.room.vm.leaveToWindow();
      else VeskApplication.eventBus.fire(new HiddenLiveWindowEvent());
    }
    this.flow.dispose();
    this.room.dispose();
    super.dispose();
  }

  /**
   * While another page hides the room, the live goes on in the floating window. The shop and dialogs do not hide it.
   */
  private followSight() {
    const { vm } = this.room;
    const isHidden = !!this.route && stack.isHidden(this.route);
    if (isHidden === this.isHidden || !stack.isOpen(this.route!)) return;
    this.isHidden = isHidden;
    if (isHidden) {
      if (!vm.isConnecting) vm.showWindow({ staysOpen: true });
    } else if (!VeskIMApplication.instance.setNoHideDragLive) {
      VeskApplication.eventBus.fire(new HiddenLiveWindowEvent());
      this.room.resume();
    }
  }

  private readonly onPressFinishPage = async () => {
    const { vm, screen } = this.room;
    if (vm.isConnecting && !(await this.flow.userHangUp())) return;
    // An external source is a landscape video that has to be rotated, which the floating window does not do.
    if (!screen.externalPlayUrl) vm.showWindow({ staysOpen: false });
    this.close({});
  };

  private readonly onPressGoShopping = () => {
    const { vm } = this.room;
    if (!vm.roomId || stack.top !== this.route) return;
    PubLiveGioManage.liveShoppingBagClick();
    this.floatWidget(() => <SendStoreListPage arg={{ pubLiveVm: vm }} />, { bgColor: null });
  };

  override render() {
    return (
      <BackGuard onWillPop={() => false}>
        <RoomLayers
          room={this.room}
          flow={this.flow}
          onFinish={this.onPressFinishPage}
          onShop={this.onPressGoShopping}
        />
      </BackGuard>
    );
  }
}
