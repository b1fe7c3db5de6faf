import { keyboard } from '@/platform/input/keyboard';
import { LogUtil } from '@/platform/log_util';
import type { AppRoute } from '@/vesk_base/router/app_route';
import { Subscriptions } from '@/vesk_base/utils/subscriptions';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';

import { IMLianMaiEvent, IMLianMaiType } from '../../../event/live_event';
import { askToHangUp } from '../ask_to_hang_up';
import type { LiveRoom } from '../room/live_room';
import { LiveApplyConnectedDialog } from './live_apply_connected_dialog';
import { LiveWaitConnectWidget } from './live_wait_connect_widget';
import { OwnPopup } from './own_popup';

const GOODBYE = '连麦结束，感谢支持!';
/** Milliseconds for which a new invitation counts as a late duplicate of one that was answered or withdrawn. */
const AFTER_ANSWER = 1000;
const AFTER_WITHDRAWAL = 2000;

/** The dialogs for co-streaming: the queue, the anchor's invitation, and hanging up. */
export class CoStreamFlow {
  private readonly subscriptions = new Subscriptions();
  private readonly invitation = new OwnPopup();
  private readonly waitInfo = new OwnPopup();
  private readonly confirmation = new OwnPopup();
  /** True while an invitation is open, and shortly afterwards: further invitations are then ignored as duplicates. */
  private isShowApplyDialog = false;
  private isWithdrawn = false;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly live: LiveRoom,
    /** Returns the route of the room's page. */
    private readonly route: () => AppRoute | null,
  ) {}

  private get room() {
    return this.live.vm;
  }

  private get screen() {
    return this.live.screen;
  }

  initListenEventBus() {
    this.subscriptions.on(IMLianMaiEvent, ({ type }) => this.handleEvent(type));
    this.subscriptions.add(
      this.room.addListener(() => {
        if (!this.room.isConnecting) this.confirmation.close();
        if (!this.room.isSelfApplicationMetting) this.waitInfo.close();
      }),
    );
  }

  dispose() {
    this.subscriptions.end();
    for (const popup of [this.invitation, this.waitInfo, this.confirmation]) popup.close();
    clearTimeout(this.timer);
  }

  /** Resolves to whether the user has confirmed to hang up. */
  async userHangUp(): Promise<boolean> {
    const isSure = await this.confirmation.show(askToHangUp);
    if (!isSure) return false;
    ToastUtil.show(GOODBYE);
    this.screen.hangUp();
    return true;
  }

  /** Asks the anchor to let the user co-stream. */
  async apply() {
    if (!(await this.live.chat.applicationMetting())) return;
    keyboard.dismiss();
    ToastUtil.show('已发送申请，请等待主播与您的连线');
  }

  /** The sheet with the user's place in the queue. */
  showQueue() {
    const leave = () => this.screen.sendCancelQueueMessage();
    void this.waitInfo.show(() =>
      showModalBottomSheet(close => <LiveWaitConnectWidget room={this.room} onLeave={leave} close={close} />),
    );
  }

  /** Handles the anchor's actions, and the end of the user's session. */
  private handleEvent(type: IMLianMaiType): unknown {
    switch (type) {
      case IMLianMaiType.TYPE_APPLICATION:
        return this.hostApplyToMeConnect();
      case IMLianMaiType.TYPE_CANCEL:
        this.isWithdrawn = true;
        return this.invitation.close();
      case IMLianMaiType.TYPE_HANGUP:
        ToastUtil.show(GOODBYE);
        return this.screen.hostHangUp();
      case IMLianMaiType.TYPE_LETGO:
        ToastUtil.show('主播取消了您的排队服务');
        return this.room.removeDataFromWaitingQueueUserIds();
      case IMLianMaiType.TYPE_ANCHOR_EXIT:
        return this.room.endLive();
    }
  }

  private async hostApplyToMeConnect() {
    LogUtil.v('主播申请与我的连麦');
    // The invitation may open above the room's shop, which a user in the queue may browse, but not above another page.
    if (VeskApplication.routeObserver.page !== this.route()) return;
    if (this.isShowApplyDialog || this.room.isConnecting) return;
    this.isShowApplyDialog = true;
    this.isWithdrawn = false;
    this.waitInfo.close();

    const accepts = await this.invitation.show(() =>
      showDialog<boolean>(
        close => (
          <LiveApplyConnectedDialog
            hostFaceUrl={this.room.live?.anchor?.avatar ?? ''}
            audioConnectCallBack={() => close(true)}
            hangUpCallBack={() => close(false)}
          />
        ),
        { barrierDismissible: false },
      ),
    );
    if (accepts) void this.screen.chooseAudioConnect(() => this.isWithdrawn);
    else if (accepts === false) {
      await this.screen.sendC2CRefuseLiMaiMessage();
      ToastUtil.show('您拒绝了连麦邀请');
    }
    const pause = accepts === null ? AFTER_WITHDRAWAL : AFTER_ANSWER;
    this.timer = setTimeout(() => (this.isShowApplyDialog = false), pause);
  }
}
