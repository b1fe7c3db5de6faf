import { LogUtil } from '@/platform/log_util';
import type { Place } from '@/platform/media/sound/hearing';
import { VideoPlayerController } from '@/platform/media/video_player';

/** Plays a video in a loop until the returned player is disposed. */
export function loopVideo(url: string, place: Place) {
  const player = new VideoPlayerController(url, place);
  player.setLooping(true);
  player
    .initialize()
    .then(() => player.play())
    .catch(error => LogUtil.v(error));
  return player;
}
