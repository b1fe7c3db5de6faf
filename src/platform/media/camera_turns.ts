import { Emitter, type Unsubscribe } from '../emitter';

/** Milliseconds until the native preview has closed its camera after unmounting. */
const CLOSING = 300;
let previews = 0;

/**
 * Fires when the app no longer uses the camera for photos. A phone runs only one camera at a time, so a video call has
 * lost its own and has to restart it.
 */
export const cameraIsFree = new Emitter();

/** Marks the camera as used for photos until the returned function is called. */
export function takeCamera(): Unsubscribe {
  previews++;
  return () => {
    previews--;
    // Another preview may mount at once, with the other lens.
    setTimeout(() => previews || cameraIsFree.emit(), CLOSING);
  };
}
