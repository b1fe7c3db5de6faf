/*
 * Forwards the rotation of a member's shared-screen view to the native module.
 */
import { command } from './trtc_channel';

/** A member's shared screen. */
export class TrtcSubStream {
  static setRemoteSubStreamViewRotation = (userId: string, rotation: number) =>
    command('setRemoteSubStreamViewRotation', { userId, rotation });
}
