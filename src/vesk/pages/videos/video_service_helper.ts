import type { VideoExtraService } from '../../entity/videos/video_entity';

/** The page of a video, as far as its services are concerned. */
export interface IVideoServiceCallback {
  showCommentService(): void;
  showRelatedGoods(): void;
  showViewService(): void;
  videoChecker4Comment(): void;
}

/** Starts on a page what its video offers. */
export class VideoServiceHelper {
  private callback: IVideoServiceCallback | null = null;

  bindServiceCallback(callback: IVideoServiceCallback) {
    this.callback = callback;
  }

  unRegisterCallback() {
    this.callback = null;
  }

  commitServiceForm({ commentService, relatedGoodsService, viewService }: VideoExtraService) {
    if (commentService) this.callback?.showCommentService();
    if (relatedGoodsService) this.callback?.showRelatedGoods();
    if (viewService) this.callback?.showViewService();
  }
}
