import { ask } from '@/vesk_base/api/ask';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { MarkWorkerApi } from '../../../api/assistant/mark_worker_api';
import { FixMyPersonalInfoApi } from '../../../api/mine/my_center_api';
import {
  ContentNewsApi,
  DesignerHomeInfoApi,
  DesignerServiceApi,
  QueryDynamicLogApi,
  QueryEcaluationListApi,
} from '../../../api/people/designer_home_apis';
import { Global } from '../../../config/global';
import { ListVideo } from '../../../entity/cases/design_video_entity';
import {
  type DesignerHomeInfo,
  type Evaluations,
  OFFICIAL_ID,
  type ServiceInfo,
} from '../../../entity/people/designer_home_entities';
import { OutVideoDataWrapper, VideoEntity, type VideoGenerator } from '../../../entity/videos/video_entity';
import { LoginSuccessEvent } from '../../../event/login/session_events';
import { markAsUnsure } from '../../../utils/case_mark';
import { profileSaved, saveProfile } from '../../mine/profile/stored_profile';
import { uploadPickedImage } from '../../mine/profile/upload_picked_image';

export enum DesignerHomePageType {
  official = 'DesignerHomePageType.official',
  designer = 'DesignerHomePageType.designer',
  worker = 'DesignerHomePageType.worker',
  user = 'DesignerHomePageType.user',
}

/** The role types of workers and foremen. */
const WORKER_ROLES = [14, 17];
const CONTENT_QUERY = { sortType: 3, rows: 10 };

type Section = 'services' | 'content' | 'evaluations';

/** The public home page of a user. */
export class DesignerHomeVM extends ViewStateModel implements VideoGenerator<ListVideo> {
  info: DesignerHomeInfo | null = null;
  /** The picture at the top of the page. A new one shows as soon as it is uploaded, before it is saved. */
  backgroundImage: string | null = null;
  services: ServiceInfo[] = [];
  showsAllServices = false;
  contentList: ListVideo[] = [];
  evaluations: Evaluations[] = [];
  dynamicLogs: string[] = [];

  /** Number of the last loaded page of cases. */
  private contentPage = 0;
  private totalPage = 0;
  /** New counts and marks of a case that is not in the list yet. They are applied once the case has loaded. */
  private pendingCommentEvent: FreshCommentCountEvent | null = null;
  private detailRequests = 0;
  private savingBackgrounds = 0;
  private readonly loading = new Set<Section>();
  private readonly failed = new Set<Section>();
  /** One instance for all changes: it sends them one after another, so that they arrive in order. */
  private readonly saveApi = new FixMyPersonalInfoApi();

  constructor(readonly userId: number) {
    super();
  }

  get roles() {
    return this.info?.roles ?? [];
  }

  get goodTags() {
    return [...(this.info?.tags ?? []), ...(this.info?.constructItems ?? [])];
  }

  /** The layout of the page. It depends on the user's first role. */
  get pageType() {
    const [role] = this.roles;
    if (this.userId === OFFICIAL_ID) return DesignerHomePageType.official;
    if (!role) return DesignerHomePageType.user;
    return WORKER_ROLES.includes(role.type ?? -1)
      ? DesignerHomePageType.worker
      : DesignerHomePageType.designer;
  }

  get isOwn() {
    return this.userId === Global.getUserId();
  }

  get hasMoreContent() {
    return this.contentPage < this.totalPage;
  }

  isLoading(section: Section) {
    return this.loading.has(section);
  }

  hasFailed(section: Section) {
    return this.failed.has(section);
  }

  async initData() {
    if (this.userId === OFFICIAL_ID) return;
    this.on(FreshCommentCountEvent, event => {
      this.pendingCommentEvent = event;
      if (this.applyPendingEvent()) this.notifyListeners();
    });
    // The cases were loaded for a visitor, so the app does not know yet which of them this user has liked or collected.
    this.on(LoginSuccessEvent, () => markAsUnsure(this.contentList));
    if (this.isOwn) this.addStop(profileSaved.listen(() => void this.updateOwn()));
    await this.loadPage();
  }

  /** Shows the page as soon as the user's details have loaded; its sections follow. Also called for a retry. */
  async loadPage() {
    this.setBusy();
    if (!(await this.getDesignerDetails())) return this.setError('');
    const sections = [
      this.getQueryEvaluates(),
      this.getContentNewsList(),
      this.queryDynamicLog(),
      this.getDesignerSkuList(),
    ];
    this.setIdle();
    await Promise.all(sections);
  }

  async getDesignerDetails() {
    const request = ++this.detailRequests;
    const { success, result } = await this.ask(new DesignerHomeInfoApi(), { braskId: this.userId });
    // Drop a stale reply, which may lack changes that have been saved since.
    if (success && request === this.detailRequests) {
      this.info = result;
      this.backgroundImage = result?.backgroundImg ?? null;
      this.notifyListeners();
    }
    return success;
  }

  /** Reloads the services, then folds or unfolds them. */
  async toggleServices() {
    if (this.isLoading('services')) return;
    await this.getDesignerSkuList();
    this.showsAllServices = !this.showsAllServices;
    this.notifyListeners();
  }

  /** Loads the next page of cases. After a failure, the next call requests the same page again. */
  getContentNewsList() {
    return this.load('content', async () => {
      const page = this.contentPage + 1;
      const result = await this.answerOf(new ContentNewsApi(), {
        braskId: this.userId,
        page,
        ...CONTENT_QUERY,
      });
      this.contentPage = page;
      this.totalPage = result?.totalPage ?? page;
      // Skip duplicates: a case that was published meanwhile shifts others to the next page.
      const known = new Set(this.contentList.map(it => it.id));
      this.contentList = [
        ...this.contentList,
        ...(result?.list ?? []).filter(({ id }) => id === null || !known.has(id)),
      ];
      this.applyPendingEvent();
    });
  }

  /** Tells the server that the user has contacted this worker. A failure is ignored, and the chat opens anyway. */
  async markWorker(intentionSheetId: number) {
    await ask(new MarkWorkerApi(), { intentionSheetId, workerId: this.userId }, { quiet: true });
  }

  async updateBgImage() {
    const backgroundImg = await uploadPickedImage();
    if (!backgroundImg) return;
    this.backgroundImage = backgroundImg;
    this.notifyListeners();
    this.savingBackgrounds++;
    const isSaved = await saveProfile(this.saveApi, { backgroundImg });
    this.savingBackgrounds--;
    if (isSaved) await this.updateOwn();
  }

  private async updateOwn() {
    // During a save, the server would still answer with the old background.
    if (!this.savingBackgrounds) await this.getDesignerDetails();
  }

  transformCommonVideoList(list: ListVideo[], { fromPage }: { fromPage: string }) {
    return list.map(it => VideoEntity.ofCase(it, fromPage));
  }

  /** More videos for the full-screen player, from all users and not only from this one. */
  async loadMoreVideo(_lastId: number, page: number) {
    if (this.disposed) return OutVideoDataWrapper.notMoreData();
    const params = { page, parentType: ListVideo.shortVideo };
    const result = await this.answerOf(new ContentNewsApi(), params, { quiet: true });
    return new OutVideoDataWrapper(
      this.transformCommonVideoList(result?.list ?? [], { fromPage: '设计师主页' }),
    );
  }

  getDesignerSkuList() {
    return this.load('services', async () => {
      this.services = (await this.answerOf(new DesignerServiceApi(), { relationId: this.userId })) ?? [];
    });
  }

  getQueryEvaluates() {
    return this.load('evaluations', async () => {
      const api = new QueryEcaluationListApi();
      this.evaluations = (await this.answerOf(api, { braskId: this.userId, noPager: true })) ?? [];
    });
  }

  private async queryDynamicLog() {
    const { result } = await this.ask(new QueryDynamicLogApi(), { braskId: this.userId }, { quiet: true });
    this.dynamicLogs = result?.dynamicLogs ?? [];
  }

  /** Loads a section, unless it is loading already. */
  private async load(section: Section, work: () => Promise<void>) {
    if (this.loading.has(section)) return;
    this.loading.add(section);
    this.failed.delete(section);
    await work().catch(() => this.failed.add(section));
    this.loading.delete(section);
    this.notifyListeners();
  }

  private applyPendingEvent() {
    if (!this.pendingCommentEvent) return false;
    const { caseId, ...values } = this.pendingCommentEvent;
    const changed = caseId !== null && this.contentList.find(it => it.id === caseId);
    if (!changed) return false;
    Object.assign(changed, Object.fromEntries(Object.entries(values).filter(([, value]) => value !== null)));
    this.pendingCommentEvent = null;
    return true;
  }
}
