import { VideoPlayerController } from '@/platform/media/video_player';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { ControlledVideoController } from '@/video_controls/controlled_video_controller';

import { MediaType, type MediaViewerPageArgs } from '../../entity/viewers/media_entity';

type Controls = ControlledVideoController['settings']['customControls'];

/** The state of a pager with pictures and videos. At most one video has a player. */
export class MediaViewerVM extends ViewStateModel {
  index: number;
  /** The player, and the index of the page whose video it plays. */
  video: { controller: ControlledVideoController; index: number } | null = null;

  constructor(
    readonly args: MediaViewerPageArgs,
    private readonly controls: Controls,
    private readonly page: object,
  ) {
    super();
    this.index = args.startIndex;
  }

  get title() {
    return `${this.index + 1}/${this.args.mediaList.length}`;
  }

  get isFullScreen() {
    return this.video?.controller.isFullScreen ?? false;
  }

  getEntity(index: number) {
    return this.args.mediaList[index]!;
  }

  onPageChanged(index: number) {
    this.index = index;
    this.notifyListeners({ refreshVM: false });
    if (this.getEntity(index).mediaType === MediaType.Video) this.switchVideo(index);
  }

  /** Plays the video of a page from its start. */
  switchVideo(index: number) {
    this.release();
    const controller = new ControlledVideoController({
      videoPlayerController: new VideoPlayerController(this.getEntity(index).url, this.page),
      customControls: this.controls,
      autoPlay: true,
      underPages: 'rests',
      looping: false,
    });
    controller.addListener(() => this.notifyListeners());
    this.video = { controller, index };
    this.notifyListeners();
  }

  override dispose() {
    this.release();
    super.dispose();
  }

  private release() {
    this.video?.controller.dispose();
    this.video?.controller.videoPlayerController.dispose();
    this.video = null;
  }
}
