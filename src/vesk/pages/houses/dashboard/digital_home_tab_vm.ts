import { onReturn } from '@/platform/app/on_return';
import { clamp } from '@/platform/clamp';
import { ask, type AskOptions } from '@/vesk_base/api/ask';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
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
import {
  QueryEstateDetailEvent,
  RefreshMineFinishedEvent,
  RefreshMineRoomEvent,
} from '../../../event/houses/estate_events';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';
import { ExpansionOrPackUpStatus } from './fold_status';

const SUPER_TYPES = [SuperType.design, SuperType.construction, SuperType.material];

/** The dashboard of one house. Its record, relatives and services load independently of each other. */
export class DigitalHomeTabVM extends SingleViewStateModel<EstateEntity> {
  friendList: FriendRelationListEntity[] = [];
  /** The user's own entry in `friendList`, which says whether they own the house. Kept if a later list lacks it. */
  membership: FriendRelationListEntity | null = null;
  readonly services = new Map<SuperType, ServiceResEntity[]>();
  /** Parts that have failed to load, and have no older data to show. */
  readonly failed = new Set<SuperType | 'relatives'>();
  /** The selected category of services, and whether its list is folded. */
  serviceType = SuperType.design;
  expansionStatus = ExpansionOrPackUpStatus.expansion;
  appBarOpacity = 0;
  readonly refreshController = new RefreshController();

  // Calls of one `Api` object run one after another, so an older reply cannot overwrite a newer one.
  private readonly estateDetailsApi = new EstateDetailsApi();
  private readonly digitalFriendListApi = new DigitalFriendListApi();
  private readonly queryServicesApi = new QueryServicesApi();
  private readonly beingDeleted = new Set<number>();
  /** Number of edits so far, and how many of them each loaded record includes. A record that lacks some is stale. */
  private changes = 0;
  private readonly knownChanges = new WeakMap<EstateEntity, number>();
  private reloading: Promise<unknown> = Promise.resolve();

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
    // Both events change which buttons a service's card has to offer, for example "bind the camera".
    for (const news of [BindCompleteEvent, NotifyServerStatusChangedEvent])
      this.on(news, () => this.reloadServices());
    this.addStop(onReturn(() => this.refreshQuietly()));
    this.on(NetworkReturnedEvent, () => this.refreshQuietly());
    return this.load();
  }

  /** Reloads data that may be stale. Errors are not shown: a phone that wakes up often has no network yet. */
  private refreshQuietly() {
    if (this.busy) return;
    void this.reload({ quiet: true });
    void this.reloadServices({ quiet: true });
  }

  /** Loads all parts when the page opens, and again when the user retries. */
  async load() {
    await Promise.all([this.initData(), this.serviceRequest()]);
  }

  protected override async loadData(options?: AskOptions) {
    const { changes, estateId } = this;
    try {
      const estate = await this.answerOf(this.estateDetailsApi, { estateId }, options);
      if (!estate) throw new Error('The server has no record of the house');
      this.knownChanges.set(estate, changes);
      this.refreshController.refreshCompleted();
      return estate;
    } catch (error) {
      this.refreshController.refreshFailed();
      throw error;
    }
  }

  /** Shows the page even if the house's record fails to load: relatives, services and rooms may still have loaded. */
  protected override endBusyWithError() {
    if (this.busy) this.setIdle();
  }

  refresh() {
    VeskApplication.eventBus.fire(new RefreshMineFinishedEvent());
    VeskApplication.eventBus.fire(new RefreshMineRoomEvent());
    const missing = SUPER_TYPES.filter(it => this.failed.has(it));
    return Promise.all([this.reload(), ...missing.map(it => this.loadServices(it))]);
  }

  private reload(options?: AskOptions) {
    this.reloading = this.fetchData({ fetch: false, ...options });
    return Promise.all([this.reloading, this.friendListRequest(options)]);
  }

  /** True if the loaded record lacks the latest edit. An editor that opens with it would undo that edit. */
  get isOutdated() {
    return !this.data || this.knownChanges.get(this.data) !== this.changes;
  }

  /** The house with all edits, reloaded if necessary; null if that fails. */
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

  /** Reloads the services of all categories. The old ones stay visible until the replies arrive. */
  reloadServices(options?: AskOptions) {
    return Promise.all(SUPER_TYPES.map(it => this.loadServices(it, options)));
  }

  /** Shows a category of services, with its list folded. */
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

  /** Removes a relative, or the user who leaves. Returns whether that has worked, even if the page has closed. */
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
    // The server also refuses if the relative has left meanwhile, which a reload shows.
    if (deleteType === DeleteType.remove && (success || isRefused)) await this.friendListRequest();
    this.beingDeleted.delete(relativeId);
    return success;
  }

  /** Fades the title bar. Rerenders nothing else. */
  setAppBarOpacity(ratio: number) {
    const opacity = clamp(ratio, 0, 1);
    if (opacity === this.appBarOpacity) return;
    this.appBarOpacity = opacity;
    this.notifyListeners({ refreshVM: false });
  }

  async friendListRequest(options?: AskOptions) {
    const { estateId } = this;
    const { success, result } = await this.ask(this.digitalFriendListApi, { estateId }, options);
    if (!success) return this.noteFailure('relatives', this.friendList.length > 0);
    this.failed.delete('relatives');
    const userId = Global.getLocalUserAccount()?.id;
    this.friendList = result ?? [];
    this.membership ??= this.friendList.findLast(it => it.relativeBraskId === userId) ?? null;
    this.notifyListeners();
  }

  async loadServices(superType: SuperType, options?: AskOptions) {
    const { estateId } = this;
    const { success, result } = await this.ask(this.queryServicesApi, { estateId, superType }, options);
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
