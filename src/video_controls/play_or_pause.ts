import { LogUtil } from '@/platform/log_util';
import type { BaseVideoPlayer } from '@/platform/media/base_video_player';

/** What a play button does. A video that has ended begins anew, and one that has failed is asked for again. */
export async function playOrPause(player: BaseVideoPlayer) {
  const { isPlaying, duration, position, errorDescription } = player.value;
  if (isPlaying && errorDescription === null) return player.pause();
  try {
    if (duration === null || errorDescription !== null) await player.initialize();
    else if (position >= duration) await player.seekTo(0);
    await player.play();
  } catch (error) {
    // The player itself tells of a failure.
    LogUtil.v(`video: ${String(error)}`);
  }
}
