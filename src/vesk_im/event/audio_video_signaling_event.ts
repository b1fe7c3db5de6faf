import type { AudioVideoSignalingEntity } from '../entity/calls/audio_video_signaling_entity';

/** A signal about a call has arrived. */
export class AudioVideoSignalingEvent {
  constructor(
    readonly entity: AudioVideoSignalingEntity,
    /**
     * The sender according to the message service. Do not trust `entity.userId`, which the sender's app has written.
     */
    readonly inviter: string | null,
  ) {}
}
