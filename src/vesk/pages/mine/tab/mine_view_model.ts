import { appLife } from '@/platform/app/app_life';
import { RefreshController } from '@/vesk_base/view_model/refresh_controller';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import {
  NotifyDesignerSettleInStatusChangedEvent,
  NotifyServerStatusChangedEvent,
} from '@/vesk_im/event/channel_event';
import { UserUpdateEvent } from '@/vesk_im/event/connection_event';

import { MyHouseApi } from '../../../api/houses/estate_apis';
import { OauthZentroInfoApi } from '../../../api/login/oauth_api';
import { DesignerApplyStatusApi } from '../../../api/settle/designer_apply_apis';
import { Global } from '../../../config/global';
import type { EstateEntity } from '../../../entity/houses/estate_entity';
import type { LoginEntity } from '../../../entity/login/login_entity';
import { ApplyStatus, DesignerApplyStatusEntity } from '../../../entity/settle/designer_apply_entities';
import { NetworkReturnedEvent } from '../../../event/app/network_returned_event';
import { LoginSuccessEvent } from '../../../event/login/session_events';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';
import { UserViewModel } from '../../../view_model/user_view_model';
import { changeStoredUser, syncProfile } from '../profile/stored_profile';

/** The floating bar is opaque from this offset on. */
const FADE_LENGTH = 70;
/** Beyond this offset scrolling is no news once the bar is opaque. */
const QUIET_OFFSET = 120;

const REFRESHING_EVENTS = [
  NotifyDesignerSettleInStatusChangedEvent,
  NotifyServerStatusChangedEvent,
  RefreshMinePageEvent,
  LoginSuccessEvent,
];

export class MineViewModel extends ViewStateModel {
  readonly refreshController = new RefreshController();
  houseList: EstateEntity[] | null = null;
  /** Nobody knows whether the user has houses. */
  areHousesUnknown = false;
  settleInInfo: DesignerApplyStatusEntity | null = null;
  personInfo: LoginEntity | null = null;
  /** Not clamped. */
  floatAppbarOpacity = 0;

  /** Whose data this is. The tab outlives a log-out. */
  private ownerId = Global.getUserId();
  // One object for each, so that the answers to refreshes that overlap come in their order.
  private readonly houseApi = new MyHouseApi();
  private readonly statusApi = new DesignerApplyStatusApi();
  private readonly profileApi = new OauthZentroInfoApi();

  get isDesignerRegistered() {
    return this.settleInInfo !== null && this.settleInInfo.status !== ApplyStatus.none;
  }

  get isStatusChanged() {
    return this.settleInInfo?.isUpdate === 1;
  }

  async initData() {
    for (const event of REFRESHING_EVENTS) this.on(event, () => this.refreshPage());
    this.on(UserUpdateEvent, event => takeChatProfile(event));
    this.addStop(UserViewModel.instance.addListener(() => this.followStoredUser()));
    this.addStop(appLife.listen(state => void (state === 'resumed' && this.lookForHouses())));
    this.on(NetworkReturnedEvent, () => this.areHousesUnknown && this.lookForHouses());
    this.setBusy();
    await this.refreshPage();
  }

  /** Each of the requests may fail without the others. */
  async refreshPage() {
    this.followStoredUser();
    if (this.ownerId !== null)
      await Promise.all(
        [this.houseRequest(), this.getDesignSettleInInfo(), this.getPersonalInfo()].map(request =>
          request.catch(error => this.logFailure('MineViewModel refreshPage', error)),
        ),
      );
    this.setIdle();
    this.refreshController.refreshCompleted();
  }

  /** Those who share a house change it, and each other's place in it, on phones of their own. */
  async lookForHouses() {
    if (this.ownerId === null) return;
    await this.houseRequest({ quiet: true });
    this.notifyListeners();
  }

  async houseRequest(options?: { quiet: boolean }) {
    const owner = this.ownerId;
    const { success, result } = await this.ask(this.houseApi, {}, options);
    if (owner !== Global.getUserId()) return;
    if (success) this.houseList = result ?? [];
    this.areHousesUnknown = !this.houseList;
  }

  onScroll(offset: number) {
    if (this.floatAppbarOpacity >= 1 && offset >= QUIET_OFFSET) return;
    this.floatAppbarOpacity = offset / FADE_LENGTH;
    this.notifyListeners({ refreshVM: false });
  }

  override dispose() {
    this.refreshController.dispose();
    super.dispose();
  }

  private async getDesignSettleInInfo() {
    const owner = this.ownerId;
    const { success, result } = await this.ask(this.statusApi, {}, { quiet: true });
    if (owner === Global.getUserId()) this.settleInInfo = success ? result : new DesignerApplyStatusEntity();
  }

  private async getPersonalInfo() {
    const profile = await syncProfile(this.ask(this.profileApi));
    if (profile) this.personInfo = profile;
  }

  private followStoredUser() {
    const user = Global.getLocalUserAccount();
    if (this.ownerId !== Global.getUserId()) {
      this.ownerId = Global.getUserId();
      this.houseList = this.settleInInfo = this.personInfo = null;
      this.areHousesUnknown = false;
      this.notifyListeners();
    } else if (user && this.personInfo && this.personInfo.avatar !== user.avatar) {
      this.personInfo.avatar = user.avatar;
      this.notifyListeners();
    }
  }
}

/** The chats hear of a profile that was changed elsewhere. What they leave empty stays as it is. */
function takeChatProfile({ nickName, faceUrl }: UserUpdateEvent) {
  const user = Global.getLocalUserAccount();
  if (!user) return;
  const [name, avatar] = [nickName || user.name, faceUrl || user.avatar];
  if (name !== user.name || avatar !== user.avatar) changeStoredUser({ name, avatar });
}
