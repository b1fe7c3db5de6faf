import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { goodsOfCase, VideoMerchandiseApi } from '../../api/relation_api';
import { callWithJson } from '../../bridge/calls';
import { Payload } from '../../bridge/payload';
import type { VideoMerchandise } from '../../entity/case_panorama_entity';
import { PanoramaEntity } from '../../entity/panorama_entity';
import { FreshCommentCountEvent } from '../../event/web_events';
import type { VeskWebViewConfig } from '../../vesk_web_view_config';
import { webModule } from '../../web_module';

const COMMENTS_DELAY = 400;

/** The state of the app's controls over a panorama, which itself is a web page. */
export class PanoramaViewModel extends ViewStateModel {
  /** Null until the web page has sent its data. */
  panoramaEntity: PanoramaEntity | null = null;
  currentSceneId = 0;
  goods: VideoMerchandise[] = [];
  private haveGoodsFailed = false;
  private commentCount: number;

  /** `run` runs a script in the web page. */
  constructor(
    readonly config: VeskWebViewConfig,
    private readonly run: (script: string) => void,
  ) {
    super();
    this.commentCount = config.textNum ?? 0;
  }

  private get caseId() {
    return this.config.caseId ?? -1;
  }

  get sceneTitle() {
    return this.panoramaEntity?.data?.sceneList?.findLast(it => it.id === this.currentSceneId)?.title ?? '';
  }

  async initData() {
    this.on(FreshCommentCountEvent, ({ caseId, commentCount }) => {
      if (commentCount === null || (caseId !== null && caseId !== this.caseId)) return;
      this.commentCount = commentCount;
      this.notifyListeners();
    });
    await this.loadGoods();
  }

  private async loadGoods() {
    this.haveGoodsFailed = false;
    const params = goodsOfCase(this.config.caseId ?? null);
    const { success, result } = await this.ask(new VideoMerchandiseApi(), params, { quiet: true });
    this.haveGoodsFailed = !success;
    if (!result?.list) return;
    this.goods = result.list;
    this.notifyListeners();
  }

  /** Handles a message of the web page. For a malformed one, throws before anything has changed. */
  onMessage(message: string) {
    const payload = new Payload(message);
    const type = payload.text('type', '');
    if (type === 'pano-data') {
      // No `notifyListeners`: "scene-loaded" follows, and renders the controls.
      this.panoramaEntity = PanoramaEntity.fromJson(payload.json);
      if (this.config.showComment) this.showCommentsSoon();
    } else if (type === 'scene-loaded') {
      this.currentSceneId = payload.int('data', 0);
      this.notifyListeners();
      // The web page has loaded, so the outage may be over.
      if (this.haveGoodsFailed) void this.loadGoods();
    }
  }

  /** Asks the web page for another scene. `currentSceneId` changes once the page confirms it. */
  changeScene(sceneId: number | null) {
    if (sceneId === null) return;
    this.run(callWithJson('_APP_EVENT_panoAction', { type: 'request-change-scene', data: sceneId }));
  }

  share() {
    const { panoTitle = '', shareDesc = '', shareImageUrl = '', shareLinks = '' } = this.config;
    webModule().onWebShareClick?.(this.caseId, panoTitle, shareDesc, shareImageUrl, shareLinks);
  }

  openGoods(goodsId: number) {
    webModule().onWebGoodsDetailsClick?.(goodsId, this.caseId, { braskId: this.config.userId ?? -1 });
  }

  private showCommentsSoon() {
    const show = () => webModule().onWebShowCommentClick?.(this.caseId, this.commentCount);
    const timer = setTimeout(show, COMMENTS_DELAY);
    this.addStop(() => clearTimeout(timer));
  }
}
