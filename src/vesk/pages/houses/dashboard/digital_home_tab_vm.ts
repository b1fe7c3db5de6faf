import { onReturn } from '@/platform/app/on_return';
import { clamp } from '@/platform/clamp';
import { ask } from '@/vesk_base/api/ask';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { RefreshController } from '@/vesk_base/view_model/refresh_controller';
import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';
import { NotifyServerStatusChangedEvent, RefreshConversationListEvent } from '@/vesk_im/event/channel_event';
import { BindCompleteEvent, CommentRefreshEvent } from '@/vesk_webview/event/web_events';

import { EstateDetailsApi } from '../../../api/houses/estate_apis';
import { DeleteType, DigitalFriendDeleteApi, DigitalFriendListApi } from '../../../api/houses/relative_apis';
import { QueryServicesApi, SuperType } from '../../../api/services/service_list_apis';
import { Global } from '../../../config/global';
import type { EstateEntity } from '../../../entity/houses/estate_entity';
import type { FriendRelationListEntity } from '../../../entity/houses/relative_entities';
import type { ServiceResEntity } from '../../../entity/services/service_res_entity';
import { NetworkReturnedEvent } from '../../../event/app/network_returned_event';
import {
  QueryEstateDetailEvent,
  RefreshMineFinishedEvent,
  RefreshMineRoomEvent,
} from '../../../event/houses/estate_events';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';
import { ExpansionOrPackUpStatus } from './fold_status';

const SUPER_TYPES = [SuperType.design, SuperType.construction, SuperType.material];

/** One house. Its relatives and its services show as they come. */
export class DigitalHomeTabVM extends SingleViewStateModel<EstateEntity> {
  friendList: FriendRelationListEntity[] = [];
  /** The user's own entry in the list, from the first list that had one. */
  membership: FriendRelationListEntity | null = null;
  readonly services = new Map<SuperType, ServiceResEntity[]>();
  /** What has not come, and nobody has seen before. */
  readonly failed = new Set<SuperType | 'relatives'>();
  /** The category of services on show, and how much of it. */
  serviceType = SuperType.design;
  expansionStatus = ExpansionOrPackUpStatus.expansion;
  appBarOpacity = 0;
  readonly refreshController = new RefreshController();

  // One object for each kind of question keeps its replies in order.
  private readonly estateDetailsApi = new EstateDetailsApi();
  private readonly digitalFriendListApi = new DigitalFriendListApi();
  private readonly queryServicesApi = new QueryServicesApi();
  private readonly beingDeleted = new Set<number>();
  /** How often the house has been changed, and of how many of these changes a record of it knows. */
  private changes = 0;
  private readonly knownChanges = new WeakMap<EstateEntity, number>();
  private reloading: Promise<unknown> = Promise.resolve();
  /** Nobody has asked for what is loaded now, so its user does not read of a failure. */
  private isQuiet = false;

  constructor(private readonly estateId: number) {
    super();
  }

  get title() {
    return this.data?.housingEstate ?? '数字家';
  }

  start() {
    this.addStop(() => this.refreshController.dispose());
    this.on(QueryEstateDetailEvent, () => {
      this.changes++;
      return this.reload();
    });
    this.on(CommentRefreshEvent, ({ isRefresh }) => isRefresh && this.serviceRequest());
    // Or the card of a service would go on offering to bind the camera, or to talk about a work that is accepted.
    for (const news of [BindCompleteEvent, NotifyServerStatusChangedEvent])
      this.on(news, () => this.reloadServices());
    this.addStop(onReturn(() => this.lookAgain()));
    this.on(NetworkReturnedEvent, () => this.lookAgain());
    return this.load();
  }

  /** Days may have passed, and the house may have been changed on another phone. One that wakes up often has no network yet. */
  private lookAgain() {
    if (this.busy) return;
    this.isQuiet = true;
    void this.reload();
    void this.reloadServices();
    this.isQuiet = false;
  }

  /** The first load, also of another try. */
  async load() {
    await Promise.all([this.initData(), this.serviceRequest()]);
  }

  protected override async loadData() {
    const { changes, estateId, isQuiet: quiet } = this;
    try {
      const estate = await this.answerOf(this.estateDetailsApi, { estateId }, { quiet });
      if (!estate) throw new Error('The server has no record of the house');
      this.knownChanges.set(estate, changes);
      this.refreshController.refreshCompleted();
      return estate;
    } catch (error) {
      this.refreshController.refreshFailed();
      throw error;
    }
  }

  /** Without its record the house still shows its relatives, services and rooms. */
  protected override endBusyWithError() {
    if (this.busy) this.setIdle();
  }

  refresh() {
    VeskApplication.eventBus.fire(new RefreshMineFinishedEvent());
    VeskApplication.eventBus.fire(new RefreshMineRoomEvent());
    const missing = SUPER_TYPES.filter(it => this.failed.has(it));
    return Promise.all([this.reload(), ...missing.map(it => this.loadServices(it))]);
  }

  private reload() {
    this.reloading = this.fetchData({ fetch: false });
    return Promise.all([this.reloading, this.friendListRequest()]);
  }

  /** The last change has not come back yet. An editor that began now would save the values from before it again. */
  get isOutdated() {
    return !this.data || this.knownChanges.get(this.data) !== this.changes;
  }

  /** The house with all its changes; null when it cannot be had. */
  async latest(): Promise<EstateEntity | null> {
    await this.reloading;
    if (this.isOutdated) await this.fetchData({ fetch: false });
    return this.isOutdated ? null : this.data;
  }

  async serviceRequest() {
    this.services.clear();
    this.friendList = [];
    await Promise.all([this.reloadServices(), this.friendListRequest()]);
  }

  /** Each list stays until its reply has come. */
  reloadServices() {
    return Promise.all(SUPER_TYPES.map(it => this.loadServices(it)));
  }

  /** Each category begins folded. */
  selectServiceType(type: SuperType) {
    this.serviceType = type;
    this.expansionStatus = ExpansionOrPackUpStatus.expansion;
    this.notifyListeners();
  }

  toggleServices() {
    const { expansion, packUp } = ExpansionOrPackUpStatus;
    this.expansionStatus = this.expansionStatus === expansion ? packUp : expansion;
    this.notifyListeners();
  }

  /** Answers whether the member is out. The other pages hear of it even when this one has closed. */
  async deleteFriendRequest(relativeId: number | null, deleteType: DeleteType): Promise<boolean> {
    if (relativeId === null || this.beingDeleted.has(relativeId)) return false;
    this.beingDeleted.add(relativeId);
    const { success, isRefused } = await ask(new DigitalFriendDeleteApi(), {
      relativeId,
      estateId: this.estateId,
      deleteType,
    });
    if (success) {
      ToastUtil.showPositiveToast('删除成功');
      VeskApplication.eventBus.fire(new RefreshMinePageEvent());
      VeskApplication.eventBus.fire(new RefreshConversationListEvent());
    }
    // A member may have left meanwhile; then nobody can remove him.
    if (deleteType === DeleteType.remove && (success || isRefused)) await this.friendListRequest();
    this.beingDeleted.delete(relativeId);
    return success;
  }

  /** Only the title bar listens to it. */
  setAppBarOpacity(ratio: number) {
    const opacity = clamp(ratio, 0, 1);
    if (opacity === this.appBarOpacity) return;
    this.appBarOpacity = opacity;
    this.notifyListeners({ refreshVM: false });
  }

  async friendListRequest() {
    const { estateId, isQuiet: quiet } = this;
    const { success, result } = await this.ask(this.digitalFriendListApi, { estateId }, { quiet });
    if (!success) return this.noteFailure('relatives', this.friendList.length > 0);
    this.failed.delete('relatives');
    const userId = Global.getLocalUserAccount()?.id;
    this.friendList = result ?? [];
    this.membership ??= this.friendList.findLast(it => it.relativeBraskId === userId) ?? null;
    this.notifyListeners();
  }

  async loadServices(superType: SuperType) {
    const { estateId, isQuiet: quiet } = this;
    const { success, result } = await this.ask(this.queryServicesApi, { estateId, superType }, { quiet });
    if (!success) return this.noteFailure(superType, this.services.has(superType));
    this.failed.delete(superType);
    this.services.set(superType, result ?? []);
    this.notifyListeners();
  }

  private noteFailure(part: SuperType | 'relatives', isShown: boolean) {
    if (!isShown) this.failed.add(part);
    this.notifyListeners();
  }
}
