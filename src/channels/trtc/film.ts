import { LogUtil } from '@/platform/log_util';
import type { Place } from '@/platform/media/sound/hearing';
import { VideoPlayerController } from '@/platform/media/video_player';

/** Plays a film again and again, until the player is disposed. */
export function playFilm(url: string, place: Place) {
  const player = new VideoPlayerController(url, place);
  player.setLooping(true);
  player
    .initialize()
    .then(() => player.play())
    .catch(error => LogUtil.v(error));
  return player;
}
