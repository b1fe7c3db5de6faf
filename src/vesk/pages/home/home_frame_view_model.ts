import { ValueNotifier } from '@/platform/emitter';
import { joinPages, withoutDoubles } from '@/vesk_base/utils/join_pages';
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
import { doubtCaseMarks } from '../../utils/case_mark';
import { homeMenuDefaults } from './home_menu_data';

const FAULT = '数据出了点儿差错！';
const PAGE_SIZE = 10;
/** Milliseconds after which the cases no longer wait for a server that hangs. */
const PATIENCE = 5000;

type StoredFeed = Partial<Record<string, string>>;

/** The feed of the home page: all of it loads at once, each part by itself. */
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

  /** The selected tab of the live area. */
  readonly liveTabIndex = new ValueNotifier(0);
  /** Whether the short previews of live rooms may play. */
  readonly previewEnabled = new ValueNotifier(false);
  readonly refreshController = new RefreshController();

  /** Part of the names under which things are reported as seen: they count again when it has changed. */
  exposureVersion = 0;

  /** How often cases have come at the end of the list, and how often one of them has changed. */
  private appended = 0;
  private updated = 0;

  /** The last page of cases that has arrived, and whether another one follows. Stored cases count as none. */
  private page = 0;
  private hasMore = true;
  /** The last load has ended, and this user's first page of cases has not come yet. */
  private isMissing = false;
  /** Counts the loads of the whole feed; answers to an older one are dropped. */
  private run = 0;
  private feedLoad = Promise.resolve();
  /** The first page of cases, which may be there long before the rest. False when it has failed. */
  private casesLoad = Promise.resolve(false);
  /** What has happened to cases since the cases on their way were asked for. */
  private news: FreshCommentCountEvent[] = [];
  /** Whose feed this is. */
  private user: number | null = null;
  /** Whether this user's feed has been stored in this run. */
  private isStored = false;
  private readonly cache = new CacheSingleDataBinding(this, 'HomeFrameViewModel');

  /** Raised by each change that may concern what stands above the cases. */
  get sectionsVersion() {
    return this.refreshCount - this.appended - this.updated;
  }

  /** Raised by each change that may concern a case which is there already. */
  get cardsVersion() {
    return this.refreshCount - this.appended;
  }

  get liveTabTypes() {
    return this.homeLiveTapList.flatMap(({ type }) => type ?? []);
  }

  /** What the last visit has left, or else the outline of a feed. */
  showStoredFeed() {
    this.user = Global.getUserId();
    this.cache.showCacheData(this.user);
    doubtCaseMarks(this.caseList);
    if (this.empty) this.setBusy();
  }

  /** Begins to load the feed. The first load shows the stored one until then. */
  requestApi({ init = false, quiet = false } = {}) {
    if (init && !this.caseList.length) this.showStoredFeed();
    this.previewEnabled.value = false;
    this.liveTabIndex.value = 0;
    this.feedLoad = this.loadFeed(init, quiet);
  }

  /**
   * For when the network or the app has come back. Answers whether a missing feed has come by it. On the underground that
   * is every minute, and the user may be on another page by then, so she does not read of a failure.
   */
  async loadMissing(): Promise<boolean> {
    if (!this.isMissing) return false;
    this.requestApi({ init: true, quiet: true });
    await this.feedLoad;
    return !this.isMissing;
  }

  private async loadFeed(init: boolean, quiet: boolean) {
    const run = ++this.run;
    this.news = [];
    this.isMissing = false;
    const { refreshController } = this;
    const user = (this.user = Global.getUserId());
    const showCases = setTimeout(() => run === this.run && this.page && this.setIdle(), PATIENCE);
    const hasLoaded = await this.loadData(user, () => run === this.run && !this.disposed);
    clearTimeout(showCases);
    if (run !== this.run || this.disposed) return;

    // The answers have brought the marks of a user who has gone meanwhile.
    if (user !== null && this.user === null) this.userHasGone();
    if (hasLoaded) refreshController.refreshCompleted();
    else {
      if (!quiet) ToastUtil.showNegativeToast(FAULT);
      refreshController.refreshFailed();
    }
    // Under a stored feed, or none, the end of the list offers another try.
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

  /** Every part shows what has come for it, whatever became of the others. True when all have come. */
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
    this.casesLoad = load(new CaseV2ListApi().start({ page: 1 }), it => this.showFirstCases(it));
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

  private showFirstCases(reply: DesignVideoEntity | null) {
    this.caseList = withoutDoubles(reply?.list ?? []);
    // The server only toggles: a star that is missing here would be taken away by the tap that means to set it.
    for (const event of this.news) this.takeOver(event);
    this.turnTo(1, reply);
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

  /** The next page of cases. It waits for the first one, and begins anew where that has not come. */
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

  /** Loads what the user sees; at a start with a stored user that has been done. */
  userHasCome() {
    if (this.user === Global.getUserId()) return;
    // The stars and the recommendations are somebody else's, also should the new feed not come. A visitor has none.
    if (this.user !== null) this.caseList = [];
    this.page = 0;
    this.productList = [];
    this.isStored = false;
    this.notifyListeners();
    this.loadAnew();
  }

  /** A load that runs knows too little, or was asked for in somebody else's name. */
  loadAnew() {
    doubtCaseMarks(this.caseList);
    if (!this.idle) this.requestApi({ init: true });
    else if (this.refreshController.refreshStatus === 'refreshing') this.requestApi();
    else this.refreshController.requestRefresh();
  }

  checkUser() {
    if (this.user !== null && !Global.isLoginUserAccount()) this.userHasGone();
  }

  userHasGone() {
    this.user = null;
    this.isStored = false;
    this.productList = [];
    for (const it of this.caseList) it.isCollection = it.isLike = false;
    this.liveTabIndex.value = 0;
    this.notifyListeners();
  }

  /** Takes over what has happened to a case, here or on another page. */
  updateCase(event: FreshCommentCountEvent) {
    this.news.push(event);
    if (!this.takeOver(event)) return;
    this.updated++;
    this.notifyListeners();
  }

  private takeOver({ caseId, ...counts }: FreshCommentCountEvent) {
    const changed = caseId !== null && this.caseList.find(it => it.id === caseId);
    if (!changed) return false;
    const known = Object.entries(counts).filter(([, value]) => value !== null);
    Object.assign(changed, Object.fromEntries(known));
    return true;
  }

  /** Whether a room can be entered. When its live is over, the user reads so and the rooms load anew. */
  async playLiveOrReply({ roomLiveMediaVO }: RollLiveItem): Promise<boolean> {
    const { result } = await new LiveIsLivingApi().start({ id: roomLiveMediaVO?.id });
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

  // What the next start begins with.

  cacheData() {
    const texts: Record<string, unknown> = {
      micrCount: this.micrCount,
      homeLiveTapList: this.homeLiveTapList,
      routeList: this.routeList,
      productList: this.productList.length ? this.productList : undefined,
      homeAllRoomEntity: this.homeAllRoomEntity,
      bannerList: this.bannerList,
      frontPageConfig: this.frontPageConfig,
      caseList: this.caseList,
    };
    const entries = Object.entries(texts).filter(([, value]) => value !== undefined);
    return JSON.stringify(Object.fromEntries(entries.map(([key, value]) => [key, JSON.stringify(value)])));
  }

  /** What is missing, or was nothing, stays as it is. */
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

  // Where the full-screen videos come from.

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
