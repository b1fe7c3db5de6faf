import type { VideoValue } from '@/platform/media/base_video_player';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import type { VideoEntity } from '../../entity/videos/video_entity';

/** The share of its duration after which a video counts as watched to the end. */
const END = 0.8;
/** The shortest interval between two reports, in seconds. */
const SHORTEST_BEAT = 3;

/** Reports the playback of a video to the analytics: its start, its end, and each tenth of its length. */
export class PlaybackReport {
  private isPlaying = false;
  private hasStarted = false;
  private hasEnded = false;
  private heartbeat?: ReturnType<typeof setInterval>;

  constructor(private readonly video: VideoEntity) {}

  /** Called for each change of the player. */
  note({ isPlaying, position, duration }: Pick<VideoValue, 'isPlaying' | 'position' | 'duration'>) {
    this.isPlaying = isPlaying;
    if (!isPlaying || this.video.videoId === -1) return;
    if (!this.hasStarted) this.track('startPlayVideo');
    this.hasStarted = true;
    if (duration === null || !Number.isFinite(duration)) return;

    if (!this.hasEnded && position >= 1000 && position / duration >= END) {
      this.hasEnded = true;
      this.track('playVideoEnd');
    }
    const beat = Math.max(SHORTEST_BEAT, Math.ceil(Math.floor(duration / 1000) / 10));
    this.heartbeat ??= setInterval(() => {
      if (this.isPlaying) this.track('playVideoTime', { duration_var: String(beat) });
    }, beat * 1000);
  }

  dispose() {
    clearInterval(this.heartbeat);
  }

  private track(event: string, more?: object) {
    const { typeName = null, videoName, videoId, fromPage } = this.video;
    void VeskEventTracker.trackCustomEvent(event, {
      businessType_var: typeName,
      videoName_var: videoName,
      videoId_var: String(videoId),
      pageSource_var: fromPage,
      videoType_var: typeName,
      ...more,
    });
  }
}
