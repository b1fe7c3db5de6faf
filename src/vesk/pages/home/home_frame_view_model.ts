import { ValueNotifier } from '@/platform/emitter';
import { joinPages } from '@/vesk_base/utils/join_pages';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import {
  type CacheableModel,
  CacheSingleDataBinding,
} from '@/vesk_base/view_model/cache_single_data_binding';
import { RefreshController } from '@/vesk_base/view_model/refresh_controller';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { LiveIsLivingApi } from '@/vesk_im/api/live_is_living_api';
import type { RollLiveItem } from '@/vesk_im/entity/live/roll_live_entity';
import type { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';
import type { HttpData } from '@/wexa_http/http_data';

import { FrontPageConfigApi } from '../../api/app/common_api';
import { ProductsRecommendsApi } from '../../api/checkout/product_apis';
import { GetBannerListApi } from '../../api/home/get_banner_list_api';
import {
  BuildingLiveStatisticsApi,
  CaseV2ListApi,
  HomeAllRoomMediaApi,
  HomeConfigApiV4,
  HomeStatusTypeApi,
} from '../../api/home/home_apis';
import { Global } from '../../config/global';
import { type DesignVideoEntity, ListVideo } from '../../entity/cases/design_video_entity';
import { BannerListRes } from '../../entity/home/banner_list_res';
import {
  HomeAllRoomEntity,
  HomeLiveTapEntity,
  MaterialSubRouteEntity,
} from '../../entity/home/home_entities';
import { ProductRecommendsListEntity } from '../../entity/home/product_recommends_list_entity';
import { OutVideoDataWrapper, VideoEntity, type VideoGenerator } from '../../entity/videos/video_entity';
import { markAsUnsure } from '../../utils/case_mark';
import { homeMenuDefaults } from './home_menu_data';

const FAULT = '数据出了点儿差错！';
export const PAGE_SIZE = 10;
/** Milliseconds after which the cases show although another part of the feed is still loading. */
const MAX_WAIT = 5000;

type StoredFeed = Partial<Record<string, string>>;

/** The feed of the home page. Its parts load in parallel, and each shows even if others fail. */
export class HomeFrameViewModel extends ViewStateModel implements CacheableModel, VideoGenerator<ListVideo> {
  /** The sections below the menus, from top to bottom. */
  frontPageConfig: string[] = [];
  routeList = homeMenuDefaults();
  bannerList: BannerListRes[] = [];
  productList: ProductRecommendsListEntity[] = [];
  caseList: ListVideo[] = [];
  homeLiveTapList: HomeLiveTapEntity[] = [];
  homeAllRoomEntity: HomeAllRoomEntity | null = null;
  micrCount = 500;

  /** Index of the selected tab in the live area. */
  readonly liveTabIndex = new ValueNotifier(0);
  /** Whether the short previews of live rooms may play. */
  readonly previewEnabled = new ValueNotifier(false);
  readonly refreshController = new RefreshController();

  /** Part of the key under which an item is reported as seen. Raising it lets the same items be reported again. */
  exposureVersion = 0;

  /** Number of appended pages of cases, and of updates to a single case. Neither changes the sections above them. */
  private appended = 0;
  private updated = 0;

  /**
   * Number of the last loaded page of cases, and whether more pages follow. 0 while the list shows stored cases, or
   * those that were loaded before the sign-in.
   */
  private page = 0;
  private hasMore = true;
  /** True if the last load has ended without the first page of cases. */
  private isMissing = false;
  /** Counts the loads of the whole feed, so that stale replies to an earlier one can be dropped. */
  private run = 0;
  private feedLoad = Promise.resolve();
  /** Resolves to whether the cases have loaded. This may be long before the rest has. */
  private casesLoad = Promise.resolve(false);
  /** Likes and other changes of cases since the current load began. Its reply may not include them yet. */
  private changes: FreshCommentCountEvent[] = [];
  /** Id of the user whom the feed belongs to; null for a visitor. */
  private user: number | null = null;
  /** Whether this user's feed has been stored since the app started. */
  private isStored = false;
  private readonly cache = new CacheSingleDataBinding(this, 'HomeFrameViewModel');

  /** Changes when the sections above the cases may have to be rendered again. */
  get sectionsVersion() {
    return this.refreshCount - this.appended - this.updated;
  }

  /** Changes when cases already in the list may have to be rendered again. */
  get cardsVersion() {
    return this.refreshCount - this.appended;
  }

  get liveTabTypes() {
    return this.homeLiveTapList.flatMap(({ type }) => type ?? []);
  }

  /** Shows the feed that the last run of the app has stored, or a skeleton if there is none. */
  showStoredFeed() {
    this.user = Global.getUserId();
    this.cache.showCacheData(this.user);
    markAsUnsure(this.caseList);
    if (this.empty) this.setBusy();
  }

  /** Starts to load the feed. With `init` the stored feed shows meanwhile; with `quiet` a failure shows no toast. */
  requestApi({ init = false, quiet = false } = {}) {
    if (init && !this.caseList.length) this.showStoredFeed();
    this.previewEnabled.value = false;
    this.liveTabIndex.value = 0;
    this.feedLoad = this.loadFeed(init, quiet);
  }

  /**
   * Retries a failed load when the network or the app is back, and returns whether that has loaded the feed. A failure
   * shows no toast: with an unstable network there would be one every minute, even on other pages.
   */
  async loadMissing(): Promise<boolean> {
    if (!this.isMissing) return false;
    this.requestApi({ init: true, quiet: true });
    await this.feedLoad;
    return !this.isMissing;
  }

  private async loadFeed(init: boolean, quiet: boolean) {
    const run = ++this.run;
    this.changes = [];
    this.isMissing = false;
    const { refreshController } = this;
    const user = (this.user = Global.getUserId());
    const showCases = setTimeout(
      () => void this.casesLoad.then(hasCases => hasCases && run === this.run && this.setIdle()),
      MAX_WAIT,
    );
    const hasLoaded = await this.loadData(user, () => run === this.run && !this.disposed);
    clearTimeout(showCases);
    if (run !== this.run || this.disposed) return;

    // The user has signed out during the load: remove that user's likes and collected marks from the replies.
    if (user !== null && this.user === null) this.onSignOut();
    if (hasLoaded) refreshController.refreshCompleted();
    else {
      if (!quiet) ToastUtil.showNegativeToast(FAULT);
      refreshController.refreshFailed();
    }
    // While the first page of cases is missing, the footer offers a retry.
    this.isMissing = !this.page;
    if (this.isMissing) refreshController.loadFailed();
    else this.endLoading();

    if (init && hasLoaded && !this.caseList.length && !this.homeLiveTapList.length) return this.setEmpty();
    this.setIdle();
    if (hasLoaded && !this.isStored && user === Global.getUserId()) {
      this.cache.cacheFirstLoadData(user);
      this.isStored = true;
    }
  }

  /** Loads all parts and shows each as soon as it arrives. Returns whether all the needed ones have succeeded. */
  private async loadData(user: number | null, isWanted: () => boolean): Promise<boolean> {
    const load = async <T>(call: Promise<HttpData<T>>, show: (result: T | null) => void) => {
      const { success, result } = await call;
      if (success && isWanted()) show(result);
      return success;
    };

    const optional = [
      load(new FrontPageConfigApi().start(), it => (this.frontPageConfig = it?.frontPageConfig ?? [])),
      user !== null &&
        load(
          new ProductsRecommendsApi().start({ customerId: user }),
          it => Global.isLoginUserAccount() && (this.productList = it ?? []),
        ),
    ];
    this.casesLoad = this.loadCases(isWanted);
    const needed = [
      load(new BuildingLiveStatisticsApi().start(), it => this.showStatistics(it)),
      load(new HomeStatusTypeApi().start(), it => (this.homeLiveTapList = it ?? [])),
      this.casesLoad,
      load(new HomeConfigApiV4().start(), it => (this.routeList = it ?? [])),
      load(new HomeAllRoomMediaApi().start(), it => (this.homeAllRoomEntity = it)),
      load(new GetBannerListApi().start(), it => (this.bannerList = it ?? [])),
    ];
    await Promise.all(optional);
    return (await Promise.all(needed)).every(Boolean);
  }

  private showStatistics(reply: unknown) {
    const count = Number.parseInt(String((reply as { micrCount?: unknown } | null)?.micrCount), 10);
    if (Number.isSafeInteger(count)) this.micrCount = count;
  }

  /**
   * Loads the first page of cases. After a sign-in it loads all pages that the list shows, and replaces them at once:
   * with fewer rows, the user would lose the place in the list.
   */
  private async loadCases(isWanted: () => boolean): Promise<boolean> {
    const count = this.page ? 1 : Math.max(Math.ceil(this.caseList.length / PAGE_SIZE), 1);
    const pages = Array.from({ length: count }, (_, index) => new CaseV2ListApi().start({ page: index + 1 }));
    const replies = await Promise.all(pages);
    const hasLoaded = replies.every(it => it.success);
    if (!hasLoaded || !isWanted()) return hasLoaded;

    this.caseList = replies.reduce<ListVideo[]>((list, it) => joinPages(list, it.result?.list ?? []), []);
    // Apply changes that the replies may not include yet. The server's endpoint only toggles: if a collected case looked
    // uncollected, a tap to collect it would uncollect it.
    for (const event of this.changes) this.applyChange(event);
    this.turnTo(count, replies.at(-1)!.result);
    return true;
  }

  private turnTo(page: number, reply: DesignVideoEntity | null) {
    this.page = page;
    this.hasMore = (reply?.list?.length ?? 0) >= PAGE_SIZE && page < (reply?.totalPage ?? page);
  }

  private endLoading() {
    if (this.hasMore) this.refreshController.loadComplete();
    else this.refreshController.loadNoData();
  }

  customRefresh() {
    this.exposureVersion++;
    this.requestApi();
  }

  /** Loads the next page of cases after the first one has arrived. If that has failed, reloads the whole feed. */
  async loadMore() {
    if (!(await this.casesLoad)) await this.feedLoad;
    if (this.disposed) return;
    if (!this.page) {
      this.requestApi();
      return this.feedLoad;
    }
    const { run, refreshController } = this;
    const page = this.page + 1;
    this.previewEnabled.value = false;
    const { success, result } = await this.ask(new CaseV2ListApi(), { page }, { quiet: true });
    if (run !== this.run || this.disposed) return;
    if (!success) return refreshController.loadFailed();

    this.turnTo(page, result);
    this.exposureVersion++;
    this.caseList = joinPages(this.caseList, result?.list ?? []);
    this.endLoading();
    this.appended++;
    this.notifyListeners();
  }

  /** Reloads the feed after a sign-in, unless it belongs to this user already, as at a start with a stored user. */
  onSignIn() {
    if (this.user === Global.getUserId()) return;
    // Remove the previous user's marks and recommendations now, since loading the new feed may fail. The cases of a
    // visitor have no marks and can stay.
    if (this.user !== null) this.caseList = [];
    this.page = 0;
    this.productList = [];
    this.isStored = false;
    this.notifyListeners();
    this.loadAnew();
  }

  /** Reloads the feed even while a load is running: its reply may be stale, or belong to the previous user. */
  loadAnew() {
    markAsUnsure(this.caseList);
    if (!this.idle) this.requestApi({ init: true });
    else if (this.refreshController.refreshStatus === 'refreshing') this.requestApi();
    else this.refreshController.requestRefresh();
  }

  checkUser() {
    if (this.user !== null && !Global.isLoginUserAccount()) this.onSignOut();
  }

  onSignOut() {
    this.user = null;
    this.isStored = false;
    this.productList = [];
    for (const it of this.caseList) it.isCollection = it.isLike = false;
    this.liveTabIndex.value = 0;
    this.notifyListeners();
  }

  /** Applies a change of a case's marks or counters that was made here or on another page. */
  updateCase(event: FreshCommentCountEvent) {
    this.changes.push(event);
    if (!this.applyChange(event)) return;
    this.updated++;
    this.notifyListeners();
  }

  private applyChange({ caseId, ...counts }: FreshCommentCountEvent) {
    const changed = caseId !== null && this.caseList.find(it => it.id === caseId);
    if (!changed) return false;
    const known = Object.entries(counts).filter(([, value]) => value !== null);
    Object.assign(changed, Object.fromEntries(known));
    return true;
  }

  /** Returns whether a live room is still on air. If it has ended, shows a toast and reloads the rooms. */
  async playLiveOrReply({ roomLiveMediaVO }: RollLiveItem): Promise<boolean> {
    const { success, result } = await this.ask(new LiveIsLivingApi(), { id: roomLiveMediaVO?.id });
    if (!success) return false;
    if (result?.living) return true;
    ToastUtil.show('直播已结束');
    void this.replaceRooms();
    return false;
  }

  private async replaceRooms() {
    this.exposureVersion++;
    this.previewEnabled.value = false;
    const { run } = this;
    const { success, result } = await new HomeAllRoomMediaApi().start();
    if (!success || run !== this.run || this.disposed) return;
    this.homeAllRoomEntity = result;
    this.liveTabIndex.value = 0;
    this.notifyListeners();
    this.previewEnabled.value = true;
  }

  // `CacheableModel`: stores the feed for the next start.

  cacheData() {
    const texts: Record<string, unknown> = {
      micrCount: this.micrCount,
      homeLiveTapList: this.homeLiveTapList,
      routeList: this.routeList,
      productList: this.productList.length ? this.productList : undefined,
      homeAllRoomEntity: this.homeAllRoomEntity,
      bannerList: this.bannerList,
      frontPageConfig: this.frontPageConfig,
      caseList: this.caseList.slice(0, PAGE_SIZE),
    };
    const entries = Object.entries(texts).filter(([, value]) => value !== undefined);
    return JSON.stringify(Object.fromEntries(entries.map(([key, value]) => [key, JSON.stringify(value)])));
  }

  /** Restores the stored parts of the feed. A part that is missing or null keeps its default. */
  deliverCacheData(text: string) {
    const stored = JSON.parse(text) as StoredFeed;
    const take = (key: string, show: (value: unknown) => void) => {
      const value = JSON.parse(stored[key] ?? 'null') as unknown;
      if (value !== null) show(value);
    };
    take('micrCount', it => (this.micrCount = Number(it)));
    take('routeList', it => (this.routeList = MaterialSubRouteEntity.listFrom(it)));
    take('homeLiveTapList', it => (this.homeLiveTapList = HomeLiveTapEntity.listFrom(it)));
    take('homeAllRoomEntity', it => (this.homeAllRoomEntity = HomeAllRoomEntity.fromJson(it)));
    take('bannerList', it => (this.bannerList = BannerListRes.listFrom(it)));
    take('frontPageConfig', it => (this.frontPageConfig = it as string[]));
    take('caseList', it => (this.caseList = ListVideo.listFrom(it)));
    if (Global.isLoginUserAccount())
      this.productList = ProductRecommendsListEntity.listFrom(JSON.parse(stored.productList ?? '[]'));
    this.setIdle();
  }

  // `VideoGenerator`: supplies the full-screen player with videos.

  transformCommonVideoList(list: ListVideo[], { fromPage }: { fromPage: string }) {
    return list.map(it => VideoEntity.ofCase(it, fromPage));
  }

  async loadMoreVideo(_lastId: number, page: number) {
    if (this.disposed) return OutVideoDataWrapper.notMoreData();
    const params = { page, parentType: ListVideo.shortVideo };
    const result = await this.answerOf(new CaseV2ListApi(), params, { quiet: true });
    return new OutVideoDataWrapper(this.transformCommonVideoList(result?.list ?? [], { fromPage: '首页' }));
  }

  override dispose() {
    this.refreshController.dispose();
    super.dispose();
  }
}
