import { appLife } from '@/platform/app/app_life';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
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
import { LoginSuccessEvent } from '../../../event/login/session_events';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';
import { UserViewModel } from '../../../view_model/user_view_model';
import { changeStoredUser, syncProfile } from '../profile/stored_profile';

/** From this scroll offset on, `FloatingAppBar` is opaque. */
const FADE_LENGTH = 70;
/** Beyond this offset, scroll events are ignored while the bar is opaque. */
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
  /** True if a request for the houses has failed and none has succeeded yet: the page then offers a retry. */
  areHousesUnknown = false;
  settleInInfo: DesignerApplyStatusEntity | null = null;
  personInfo: LoginEntity | null = null;
  /** Opacity of the floating bar. May exceed 1; the view clamps it. */
  floatAppbarOpacity = 0;

  /** Id of the user whom the data belongs to. The tab stays mounted after a logout. */
  private ownerId = Global.getUserId();
  // One instance for each endpoint: it runs its requests one after another, so that the latest refresh also ends last.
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
    this.addStop(appLife.listen(state => void (state === 'resumed' && this.reloadHouses())));
    this.on(NetworkReturnedEvent, () => this.areHousesUnknown && this.reloadHouses());
    this.setBusy();
    await this.refreshPage();
  }

  /** Reloads the houses, the designer's status and the profile. If one request fails, the others still count. */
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

  /** Reloads the houses, which other users who share them may have changed on their own phones. */
  async reloadHouses() {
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

/** Stores a name or avatar that was changed elsewhere, as the chat SDK reports it. Empty fields are ignored. */
function takeChatProfile({ nickName, faceUrl }: UserUpdateEvent) {
  const user = Global.getLocalUserAccount();
  if (!user) return;
  const [name, avatar] = [nickName || user.name, faceUrl || user.avatar];
  if (name !== user.name || avatar !== user.avatar) changeStoredUser({ name, avatar });
}
