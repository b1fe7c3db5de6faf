import { AudioManagerPlugin } from '@/audio_manager/audio_manager_plugin';
import { keepAwake } from '@/platform/device/keep_awake';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseState } from '@/vesk_base/widgets/base_state';

import {
  HiddenLiveWindowEvent,
  ImPublicVoiceMute,
  UpdateLiveConfigEvent,
  VideoPlayerInitializedEvent,
} from '../../../event/live_event';
import { PubLiveGioManage } from '../../../utils/live/pub_live_gio_manage';
import { VeskIMApplication } from '../../../vesk_im_application';
import { SendStoreListPage } from '../../live_shop/send_store_list_page';
import { CoStreamFlow } from '../co_stream/co_stream_flow';
import { LiveRoom } from './live_room';
import type { PublicLiveArg } from './public_live_arg';
import { RoomLayers } from './room_layers';

/** One public live room of the feed. */
export class PubLivePage extends BaseState<{ arg: PublicLiveArg }> {
  private readonly room = new LiveRoom(this.props.arg);
  private readonly flow = new CoStreamFlow(this.room, () => VeskApplication.routeObserver.top === this.route);

  override initState() {
    // A payment of earlier days may have left it set.
    VeskIMApplication.instance.setNoHideDragLive = false;
    this.room.open();
    this.flow.initListenEventBus();
    this.addStop(keepAwake());
    this.on(VideoPlayerInitializedEvent, () => this.hushBelowOtherPage());
    AudioManagerPlugin.requestAudioFocus().catch(error => LogUtil.v(error));
    this.on(UpdateLiveConfigEvent, ({ item }) => {
      if (item.roomLiveMediaVO?.roomId === this.room.vm.live?.roomId) return this.room.join();
    });
  }

  override didPushNext() {
    const { vm, chat } = this.room;
    chat.isTopPage = false;
    if (!vm.isShowStore && !vm.isConnecting) vm.showWindow({ staysOpen: true });
    super.didPushNext();
  }

  override didPopNext() {
    const { vm, chat } = this.room;
    chat.isTopPage = true;
    if (!VeskIMApplication.instance.setNoHideDragLive) {
      VeskApplication.eventBus.fire(new HiddenLiveWindowEvent());
      vm.isShowStore = false;
      this.room.resume();
    }
    super.didPopNext();
  }

  override dispose() {
    LogUtil.v('直播间页面销毁');
    if (!this.room.chat.isTopPage) {
      // After a payment the window stands alone. Any other one stands for this room, and would lead nowhere.
      if (VeskIMApplication.instance.setNoHideDragLive) this.room.vm.leaveToWindow();
      else VeskApplication.eventBus.fire(new HiddenLiveWindowEvent());
    }
    this.flow.dispose();
    this.room.dispose();
    super.dispose();
  }

  /** A player may begin below another page: when the user is taken off the air, or the stream changes. */
  private hushBelowOtherPage() {
    const { vm, chat } = this.room;
    if (!chat.isTopPage && !vm.isShowStore) VeskApplication.eventBus.fire(new ImPublicVoiceMute(true));
  }

  private readonly onPressFinishPage = async () => {
    const { vm, screen } = this.room;
    if (vm.isConnecting && !(await this.flow.userHangUp())) return;
    // The small window cannot show a picture that lies on its side.
    if (!screen.externalPlayUrl) vm.showWindow({ staysOpen: false });
    this.close({});
  };

  private readonly onPressGoShopping = () => {
    const { vm } = this.room;
    if (!vm.roomId || vm.isShowStore) return;
    vm.isShowStore = true;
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
