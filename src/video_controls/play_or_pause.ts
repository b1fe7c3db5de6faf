import { LogUtil } from '@/platform/log_util';
import type { BaseVideoPlayer } from '@/platform/media/base_video_player';

/** Handles the play button. Reloads a video that has failed. */
export async function playOrPause(player: BaseVideoPlayer) {
  const { isPlaying, duration, errorDescription } = player.value;
  if (isPlaying && errorDescription === null) return player.pause();
  try {
    if (duration === null || errorDescription !== null) await player.initialize();
    await player.play();
  } catch (error) {
    // The page shows the error, which is in `player.value`.
    LogUtil.v(`video: ${String(error)}`);
  }
}
