import { LogUtil } from '@/platform/log_util';
import type { BaseVideoPlayer } from '@/platform/media/base_video_player';

/** Handles the play button: restarts a video that has ended, and reloads one that has failed. */
export async function playOrPause(player: BaseVideoPlayer) {
  const { isPlaying, duration, position, errorDescription } = player.value;
  if (isPlaying && errorDescription === null) return player.pause();
  try {
    if (duration === null || errorDescription !== null) await player.initialize();
    else if (position >= duration) await player.seekTo(0);
    await player.play();
  } catch (error) {
    // The page shows the error, which is in `player.value`.
    LogUtil.v(`video: ${String(error)}`);
  }
}
