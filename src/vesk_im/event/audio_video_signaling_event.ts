import type { AudioVideoSignalingEntity } from '../entity/calls/audio_video_signaling_entity';

/** Somebody has told something about a call. */
export class AudioVideoSignalingEvent {
  constructor(
    readonly entity: AudioVideoSignalingEntity,
    /** Who has sent it, by the word of the message service; the entity can name anybody. */
    readonly inviter: string | null,
  ) {}
}
