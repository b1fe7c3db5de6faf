/*
 * Shows a cover until its item becomes the one in the model's `playIndex`, then mounts a player
 * that starts by itself. A tap on a cover moves that index, which unmounts the player of the
 * previous item. A failure sets the index to -1, so the toast is followed by the cover, and a new
 * tap mounts a fresh player.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { type VideoPlayerController, VideoPlayerView } from '@/platform/media/video_player';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';

import type { MediaList } from '../../../entity/progress/ol_watcher_progress_detail_entity';
import { FULL_SCREEN, openFullScreen } from '../../../widgets/video/open_full_screen';
import { VideoCoverButton, SitePicture } from '../media_parts';
import { useInlineVideo } from '../use_inline_video';
import { DetailControlBar } from './detail_control_bar';
import { DetailPageViewVM } from './detail_page_view_vm';

/** The video of a check item. Only the item that was tapped last has a player; the others show their covers. */
export function DetailPlayWidget({ mediaItem, itemIndex }: { mediaItem: MediaList; itemIndex: number }) {
  const model = useModel(DetailPageViewVM);
  // Selects a boolean and not the index: when `playIndex` goes from 2 to 5, the result changes for
  // items 2 and 5 and stays false for the others.
  const isOwner = useSelector(model, it => it.playIndex === itemIndex);
  if (isOwner) return <StageVideo mediaItem={mediaItem} />;
  return <VideoCoverButton url={mediaItem.thumbnailUrl} onPlay={() => model.tapIndex(itemIndex)} />;
}

/**
 * Looks for the last route of the kind `page`, so a route of another kind on top of it does not
 * count.
 */
const topPageName = () =>
  VeskApplication.routeObserver.routes.findLast(it => it.kind === 'page')?.settings.name;

function StageVideo({ mediaItem }: { mediaItem: MediaList }) {
  const model = useModel(DetailPageViewVM);
  const url = mediaItem.fileUrl ?? '';
  // A ref, because the callback below has to read the current value whenever it is called, and a
  // change needs no render.
  const isFullScreen = useRef(false);
  const { playback, state, controller } = useInlineVideo(
    { url },
    () => isFullScreen.current && topPageName() === FULL_SCREEN,
  );
  const player = controller?.videoPlayerController;
  // Covers errors that the player reports itself, also after it has opened. Without a player,
  // `playback` merely serves as the source to subscribe to, and the result is false.
  const isBroken = useSelector(player ?? playback, () => !!player?.value.errorDescription);
  const hasFailed = state === 'failed' || isBroken;

  useEffect(() => playback.play(), [playback]);

  // After a failure, returns to the cover, whose play button retries.
  useEffect(() => {
    if (!hasFailed) return;
    ToastUtil.show('视频播放失败，请重试');
    model.tapIndex(-1);
  }, [hasFailed, model]);

  // The flag is set before the full-screen page opens, so the condition above already holds when
  // that page comes to the top.
  const expand = async () => {
    isFullScreen.current = true;
    await openFullScreen(url);
    isFullScreen.current = false;
  };

  if (!player) return <SitePicture url={mediaItem.thumbnailUrl} />;
  return (
    <View style={styles.video}>
      <VideoPlayerView player={player} />
      <CoverUntilStart player={player} url={mediaItem.thumbnailUrl} />
      <DetailControlBar player={player} onPlay={() => playback.play()} onExpand={() => void expand()} />
    </View>
  );
}

/**
 * Lies over the video but under the control bar, because of its place between them. It goes away
 * once the player knows the duration.
 */
function CoverUntilStart({ player, url }: { player: VideoPlayerController; url: string | null }) {
  return useSelector(player, it => it.value.duration === null) && <SitePicture url={url} />;
}

const styles = StyleSheet.create({
  video: { flex: 1, justifyContent: 'flex-end', backgroundColor: AppColors.black },
});
