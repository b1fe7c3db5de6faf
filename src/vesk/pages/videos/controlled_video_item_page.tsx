/*
 * Plays one video of the pager and shows a loading view, an error view or the player, depending on
 * what the player reports. Mounting builds the player and its controller once; from then on the
 * model's current index decides whether the video plays or pauses. The first time the video is
 * current, the requests for its marks, goods and comments are scheduled. Comments open in a drawer
 * that shrinks the video, and closing it enlarges the video again. The counters live in the model,
 * so they outlast this page, while the player and timers end with it.
 */
import { StyleSheet, View } from 'react-native';

import { ValueNotifier } from '@/platform/emitter';
import { VideoPlayerController } from '@/platform/media/video_player';
import { screen } from '@/platform/screen';
import { safeArea } from '@/platform/view/safe_area';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseState } from '@/vesk_base/widgets/base_state';
import type { VideoMerchandise } from '@/vesk_webview/entity/case_panorama_entity';
import { ControlledVideoController } from '@/video_controls/controlled_video_controller';
import { ControlledVideoPlayer } from '@/video_controls/controlled_video_player';
import { FullScreenGuard } from '@/video_controls/full_screen_guard';
import { MutantVideoLoadingWidget } from '@/video_controls/mutant_video_loading_widget';
import { VideoErrorView } from '@/video_controls/video_error_view';

import type { AnimatedDrawerPackage } from '../../entity/videos/animated_drawer_package';
import type { VideoEntity } from '../../entity/videos/video_entity';
import { KeyboardType } from '../../event/comments/comment_events';
import { AnimateDrawerContainer } from '../../widgets/animate_drawer_container';
import { VeskVideoControls } from '../../widgets/video/vesk_video_controls';
import { CommentPanel, commentPanelHeight } from '../comments/comment_sheet';
import { PlaybackReport } from './playback_report';
import { PlayerOrder } from './player_order';
import type { VideoListPageVM } from './video_list_page_vm';
import { OverlayShade, TurnedBackButton, VideoBackButton, VideoOverlay } from './video_overlay';
import { type IVideoServiceCallback, VideoServiceHelper } from './video_service_helper';

/** Milliseconds before the requests for a video start, so that videos which the user only swipes past cause none. */
const SERVICE_DELAY = 500;
/**
 * Milliseconds between two looks at the playback position while the comments wait to open by
 * themselves.
 */
const COMMENT_CHECK = 1000;
/** Milliseconds of playback before the comments of a video may open automatically. */
const PLAYED_ENOUGH = 500;

/**
 * Compared with this page's route, so that the comments do not open by themselves over another
 * page.
 */
const stack = VeskApplication.routeObserver;

interface Props {
  model: VideoListPageVM;
  entity: VideoEntity;
  index: number;
}

/** A short video with its player. Mounted only while the video is visible. */
export class ControlledVideoItemPage extends BaseState<Props> implements IVideoServiceCallback {
  private readonly services = new VideoServiceHelper();
  /**
   * Bound to the entity that the page is mounted with; a later change of the prop would not reach
   * it.
   */
  private readonly report = new PlaybackReport(this.props.entity);
  /**
   * A notifier rather than plain state, because the overlay element is created once with the
   * controller and must still learn of goods that arrive later.
   */
  private readonly goods = new ValueNotifier<VideoMerchandise[]>([]);
  /**
   * Null before `initState` and after `dispose`, hence the optional calls below.
   */
  private controller: ControlledVideoController | null = null;
  /**
   * `shown` is final: `followPlayer` no longer derives a phase after it, so a later error does not
   * replace the player with the error view.
   */
  private phase: 'loading' | 'failed' | 'shown' = 'loading';
  private isDrawerOpen = false;

  override get isPageObserver() {
    return false;
  }

  /**
   * False for a neighbour that is mounted only because a swipe makes it partly visible.
   */
  private get isCurrent() {
    return this.props.model.currentIndex === this.props.index;
  }

  /**
   * The order matters: `followPager` plays the controller that `preparePlayer` creates, and
   * commits the service form to the callback bound before it.
   */
  override initState() {
    this.preparePlayer();
    this.services.bindServiceCallback(this);
    this.addStop(this.props.model.currentIndexNotifier.addListener(() => this.followPager()));
    this.followPager();
    this.update();
  }

  override dispose() {
    this.report.dispose();
    // The controller goes before the player that it wraps. Setting it to null then turns late
    // calls, such as `growBack` from a closing drawer, into no-ops.
    this.controller?.dispose();
    this.controller?.videoPlayerController.dispose();
    this.controller = null;
    super.dispose();
  }

  // The player.

  private preparePlayer() {
    const { model, entity } = this.props;
    const player = new VideoPlayerController(entity.videoUrl, this.route!);
    // `autoPlay` is read once here; later swipes are handled by `followPager`. `changeTargetRatio`
    // is the share of the screen left above the comments: a panel of 480 on a screen 800 high
    // gives 1 - 0.6 = 0.4.
    const controller = new ControlledVideoController({
      videoPlayerController: player,
      autoPlay: this.isCurrent,
      underPages: 'rests',
      customControls: (
        <>
          {entity.extraService.viewService && <OverlayShade />}
          <VeskVideoControls />
        </>
      ),
      overlay: (
        <VideoOverlay
          model={model}
          video={entity}
          goods={this.goods}
          onBack={this.tapBackWidget}
          onComments={this.tapComment}
          onTap={() => this.handleDrawerPlayerOrder(PlayerOrder.play)}
        />
      ),
      rotatedOverlay: <TurnedBackButton onPress={this.tapBackWidget} />,
      changeTargetRatio: 1 - commentPanelHeight(safeArea.bottom) / screen.height,
    });
    // A neighbour's controller must not overwrite the rotation of the current video, which decides
    // whether the pager scrolls.
    controller.addListener(() => this.isCurrent && model.setTurned(controller.isTurned));
    player.addListener(() => this.followPlayer(player));
    this.controller = controller;
  }

  private followPlayer(player: VideoPlayerController) {
    const { value } = player;
    // An error wins over a missing duration. Without an error, a null duration means loading and a
    // known one means shown.
    if (this.phase !== 'shown') {
      const phase =
        value.errorDescription !== null ? 'failed' : value.duration === null ? 'loading' : 'shown';
      if (phase !== this.phase) this.update(() => (this.phase = phase));
    }
    if (value.isPlaying) this.props.model.prepareCountVideo();
    // Also called while paused, because the report needs to see `isPlaying` turn false to silence
    // its heartbeat.
    this.report.note(value);
  }

  /**
   * Runs on mounting and after each change of the index. On a swipe from video 3 to 4, page 3
   * pauses here and page 4 plays.
   */
  private followPager() {
    if (!this.isCurrent) return void this.controller?.pause();
    void this.controller?.play();
    // Loads likes, goods and comments only once, and not for a neighbour that was partly visible during a swipe.
    this.services.commitServiceForm(this.props.entity.extraService);
    // Has to come after the commit. The page may stay mounted while the user swipes away and back,
    // and must not request everything again.
    this.services.unRegisterCallback();
  }

  /**
   * Initializes the same player again, so its listeners stay attached. The empty handler keeps a
   * second failure from becoming an unhandled rejection.
   */
  private readonly retry = () => {
    const { controller } = this;
    // If loading fails again, the player's listener shows the error.
    controller?.videoPlayerController.initialize().then(
      () => controller.play(),
      () => {},
    );
  };

  /**
   * In full screen the first tap only leaves it; the next one closes the page.
   */
  private readonly tapBackWidget = () => {
    if (this.controller?.isFullScreen) this.controller.exitFullScreen();
    else this.close();
  };

  // `IVideoServiceCallback`: the likes and counters, related goods and comments of the video.

  showViewService() {
    this.after(SERVICE_DELAY, () => {
      const marks = this.props.model.marksOf(this.props.entity);
      void Promise.all([marks.fetchStatus(), marks.fetchCounts(), marks.countView()]);
    });
  }

  showRelatedGoods() {
    this.after(SERVICE_DELAY, async () => {
      this.goods.value = await this.props.model.checkVideoMerchandise(this.props.entity);
    });
  }

  showCommentService() {
    this.videoChecker4Comment();
  }

  /**
   * Looks again each second until more than 500 ms have played. A position of 400 at the first
   * look leads to another one; 1400 then opens the comments. The checks end for good when the
   * video is no longer current or another page lies on top.
   */
  videoChecker4Comment() {
    this.after(COMMENT_CHECK, () => {
      if (!this.isCurrent) return;
      const position = this.controller?.videoPlayerController.value.position ?? 0;
      if (position <= PLAYED_ENOUGH) this.videoChecker4Comment();
      else if (stack.top === this.route) this.tapComment();
    });
  }

  private after(delay: number, action: () => unknown) {
    const timer = setTimeout(action, delay);
    // Stops the timer together with the page. For a timer that has already fired, `clearTimeout`
    // does nothing.
    this.addStop(() => clearTimeout(timer));
  }

  // The comments.

  private readonly tapComment = () => {
    // Guards against a second drawer, since both the button and the automatic check come here.
    if (this.isDrawerOpen) return;
    const { model, entity } = this.props;
    const { commentCount } = model.marksOf(entity).values;
    const arg = { caseId: entity.videoId, commentCount, keyboardType: KeyboardType.VideoKeyboard };
    // Runs from `onClose` and again from `afterPop`. The call is the same one that shrinks the
    // video on opening, so without the check of the ratio the second run would shrink it again.
    const growBack = () => this.controller?.textureRatio !== 1 && this.controller?.transformVideoTexture();
    this.isDrawerOpen = true;
    this.controller?.transformVideoTexture();
    this.floatWidget<Pick<AnimatedDrawerPackage, 'updateComment'>>(
      () => (
        <AnimateDrawerContainer onClose={growBack}>
          <CommentPanel arg={arg} onPlayerOrder={order => this.handleDrawerPlayerOrder(order)} />
        </AnimateDrawerContainer>
      ),
      {
        bgColor: null,
        afterPop: result => {
          this.isDrawerOpen = false;
          // A drawer that is closed from outside never calls `onClose`, so enlarge the video here.
          growBack();
          // The drawer may close without a result; the count is fetched again only if the result
          // says that comments changed.
          if (result?.updateComment) void model.fetchCommentCount(entity);
        },
      },
    );
  };

  /**
   * Serves the drawer as well as taps on the overlay's texts, which always send `play`.
   */
  private handleDrawerPlayerOrder(order: PlayerOrder) {
    void (order === PlayerOrder.play ? this.controller?.play() : this.controller?.pause());
  }

  override render() {
    if (this.controller && this.phase === 'shown')
      return (
        <>
          <FullScreenGuard controller={this.controller} />
          <ControlledVideoPlayer controller={this.controller} />
        </>
      );
    // The overlay with its own back button belongs to the player, so this view needs one for
    // leaving while loading or after a failure.
    return (
      <View style={styles.page}>
        {this.phase === 'failed' ? <VideoErrorView onRetry={this.retry} /> : <MutantVideoLoadingWidget />}
        <VideoBackButton onPress={this.tapBackWidget} />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1 } });
