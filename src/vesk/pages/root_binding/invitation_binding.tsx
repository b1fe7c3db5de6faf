import { overlay } from '@/platform/view/overlay_host';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { KickedOfflineEvent } from '@/vesk_im/event/connection_event';
import { NewMessageEvent } from '@/vesk_im/event/message_event';
import { VeskIM } from '@/vesk_im/vesk_im';

import { HomeAllTipsApi } from '../../api/home/home_tips_apis';
import { Global } from '../../config/global';
import type { PrivateVideoCallEntity } from '../../entity/home/home_tips_entities';
import { LoginOutEvent, LoginSuccessEvent } from '../../event/login/session_events';
import { OrderPaySuccessEvent } from '../../event/orders/order_events';
import { UserViewModel } from '../../view_model/user_view_model';
import { InvitationBanner } from '../../widgets/overlay/invitation_banner';
import { Binding } from './binding';

/** The ids of live rooms whose invitation was refused. Kept until the app ends, also after a change of the user. */
const refused = new Set<number>();

/** Shows a banner above the tabs while a host invites the user into a private live room. */
export class InvitationBinding extends Binding {
  private invitation: PrivateVideoCallEntity | null = null;
  private queries = 0;
  private removeBanner: (() => void) | null = null;

  constructor(private readonly isRootOnTop: () => boolean) {
    super();
  }

  override start() {
    for (const news of [LoginSuccessEvent, OrderPaySuccessEvent]) this.on(news, () => this.query());
    this.on(NewMessageEvent, event => {
      const isLiveNews =
        event.isGroupStartOnline ||
        event.isC2CStartOnline ||
        event.isGroupFinishOnline ||
        event.isC2CFinishOnline;
      if (isLiveNews) return this.query();
    });
    this.addStop(
      VeskApplication.routeObserver.addListener(() => {
        if (!this.isRootOnTop()) this.hide();
        else if (!this.removeBanner) this.show();
      }),
    );
    for (const end of [KickedOfflineEvent, LoginOutEvent]) this.on(end, () => this.forget());
    const user = UserViewModel.instance;
    this.addStop(user.addListener(() => user.loggedOut && this.forget()));
  }

  override dispose() {
    this.forget();
    super.dispose();
  }

  /** Loads the current invitation and drops stale replies. */
  async query() {
    const query = ++this.queries;
    const user = Global.getUserId();
    if (user === null) return;
    const { success, result } = await new HomeAllTipsApi().start();
    if (query !== this.queries || user !== Global.getLocalUserAccount()?.id) return;
    this.invitation = (success && result?.invitation(refused)) || null;
    this.show();
  }

  /** Removes the invitation. Also ignores the reply to a query that is still running. */
  forget() {
    this.queries++;
    this.invitation = null;
    this.hide();
  }

  /** Shows the banner unless something covers the tabs. The listener in `start` shows it once that is closed. */
  private show() {
    this.hide();
    const { invitation } = this;
    if (!invitation || !this.isRootOnTop()) return;
    this.removeBanner = overlay.insert(() => (
      <InvitationBanner onRefuse={() => this.refuse(invitation)} onAnswer={() => answer(invitation)} />
    ));
  }

  /** Removes the banner but keeps the invitation. */
  private hide() {
    this.removeBanner?.();
    this.removeBanner = null;
  }

  private refuse({ liveId }: PrivateVideoCallEntity) {
    refused.add(liveId);
    this.forget();
    // There may be an invitation from another host.
    void this.query();
  }
}

/** Enters the room. Its page covers the tabs, which hides the banner. */
const answer = ({ groupId, userId, hostId, hostName, jobName, roomId }: PrivateVideoCallEntity) =>
  void VeskIM.instance.enterPrivateLive({
    groupId,
    userId,
    hostTencentId: hostId,
    hostName: hostName ?? '',
    hostJobName: jobName,
    roomId: String(roomId),
    fromDialog: '1',
    goBackPath: '',
  });
