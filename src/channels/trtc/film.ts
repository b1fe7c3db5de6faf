import { LogUtil } from '@/platform/log_util';
import { VideoPlayerController } from '@/platform/media/video_player';

/** Plays a film again and again, until the player is disposed. */
export function playFilm(url: string, volume: number) {
  const player = new VideoPlayerController(url);
  player.setLooping(true);
  player.setVolume(volume);
  player
    .initialize()
    .then(() => player.play())
    .catch(error => LogUtil.v(error));
  return player;
}
