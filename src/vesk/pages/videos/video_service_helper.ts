import type { VideoExtraService } from '../../entity/videos/video_entity';

/** Implemented by the page of a video, to show the services that the video has. */
export interface IVideoServiceCallback {
  showCommentService(): void;
  showRelatedGoods(): void;
  showViewService(): void;
  videoChecker4Comment(): void;
}

/** Starts the services of a video on its page, such as the comments and the related goods. */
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
