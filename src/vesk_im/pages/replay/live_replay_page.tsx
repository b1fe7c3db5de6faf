/*
 * Plays the recording of a live room with its own controls and an overlay for going back and
 * opening the shop list. `initState` starts the model and builds the player and its controller;
 * the loading view stays until the player reports a duration or an error. The controller's
 * listener then links rotation to the surrounding feed, which is told over the event bus whether
 * it may scroll. `dispose` undoes all this, beginning with the feed.
 */
import { StyleSheet, View } from 'react-native';

import { VideoPlayerController } from '@/platform/media/video_player';
import { AppColors } from '@/vesk_base/res/app_colors';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { ControlledVideoController } from '@/video_controls/controlled_video_controller';
import { ControlledVideoPlayer } from '@/video_controls/controlled_video_player';
import { FullScreenGuard } from '@/video_controls/full_screen_guard';

import type { RoomVideoMediaVO } from '../../entity/live/roll_live_entity';
import { CanScrollRollLiveEvent } from '../../event/live_event';
import { PubLivePlayerLoadWidget } from '../live/room/pub_live_player_load_widget';
import { LiveReplaySendStoreListPage } from '../live_shop/send_store_list_page';
import { LiveReplayVm } from './live_replay_vm';
import { ReplayOverlay, RotatedBackButton } from './replay_overlay';
import { ReplayVideoControls } from './replay_video_controls';

const stack = VeskApplication.routeObserver;

/** The recording of a live room, either within the live feed or as a page of its own. */
export class LiveReplayPage extends BaseState<{ video: RoomVideoMediaVO }> {
  private readonly model = new LiveReplayVm(
    this.props.video.skuCount ?? 0,
    this.props.video.likeCount ?? 0,
    this.props.video.id,
  );
  private controller: ControlledVideoController | null = null;
  private isReady = false;
  /**
   * Whether this page has locked the feed; changed only by `holdFeed`.
   */
  private holdsFeed = false;

  override initState() {
    this.model.initData();
    this.preparePlayer();
  }

  override dispose() {
    // Comes first because a page that goes away while its video is rotated would otherwise leave
    // the feed locked.
    this.holdFeed(false);
    this.model.dispose();
    this.controller?.videoPlayerController.dispose();
    this.controller?.dispose();
    super.dispose();
  }

  private preparePlayer() {
    const { video } = this.props;
    const player = new VideoPlayerController(video.videoUrl ?? '', this.route!);
    const controller = new ControlledVideoController({
      videoPlayerController: player,
      autoPlay: true,
      underPages: 'waits',
      customControls: <ReplayVideoControls />,
      overlay: (
        <ReplayOverlay
          video={video}
          model={this.model}
          onBack={this.tapBackWidget}
          onShop={this.onShopAction}
        />
      ),
      rotatedOverlay: <RotatedBackButton onPress={this.tapBackWidget} />,
    });
    this.controller = controller;
    player.addListener(() => {
      // After an error, too, the loading view has to disappear: the controls show the error and offer a retry.
      const { duration, errorDescription } = player.value;
      // `isReady` changes once and never back, so later notifications, such as an error during
      // playback, neither rebuild the page here nor bring the loading view back.
      if (!this.isReady && (duration !== null || errorDescription !== null))
        this.update(() => (this.isReady = true));
    });
    // Locks the feed while the video is rotated, or a drag along its progress bar would scroll the feed.
    controller.addListener(() => this.holdFeed(controller.isTurned));
  }

  /**
   * Fires only on a change, since the controller may notify for other reasons than rotation. The
   * event carries the opposite value: turning the video sends false for "can scroll", turning it
   * back sends true, and a page that was never turned sends nothing on disposal.
   */
  private holdFeed(holds: boolean) {
    if (holds !== this.holdsFeed) VeskApplication.eventBus.fire(new CanScrollRollLiveEvent(!holds));
    this.holdsFeed = holds;
  }

  /**
   * In full screen the first tap only leaves it, and a second one closes the page. An arrow
   * function, because the overlays receive it as a bare callback and `this` must stay bound.
   */
  private readonly tapBackWidget = () => {
    if (this.controller?.isFullScreen) this.controller.exitFullScreen();
    else this.close();
  };

  private readonly onShopAction = () => {
    const { roomId, id: relationId } = this.props.video;
    // The list needs both ids. The comparison with the top route ignores taps while another page
    // lies above this one.
    if (roomId === null || relationId === null || stack.top !== this.route) return;
    this.floatWidget(() => <LiveReplaySendStoreListPage arg={{ roomId, relationId }} />, { bgColor: null });
  };

  override render() {
    const { controller } = this;
    // The guard and the player are mounted together and only when ready, so both can rely on a
    // controller that exists.
    return (
      <View style={styles.page}>
        <DarkBars />
        {controller && this.isReady ? (
          <>
            <FullScreenGuard controller={controller} />
            <ControlledVideoPlayer controller={controller} />
          </>
        ) : (
          <PubLivePlayerLoadWidget />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: AppColors.black } });
