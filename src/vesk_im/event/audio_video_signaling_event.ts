import type { AudioVideoSignalingEntity } from '../entity/audio_video_signaling_entity';

/** The other side of a call has told something. */
export class AudioVideoSignalingEvent {
  constructor(readonly entity: AudioVideoSignalingEntity) {}
}
