import { Emitter, type Unsubscribe } from '../emitter';

/** Milliseconds until the native preview has closed its camera after unmounting. */
const CLOSING = 300;
let previews = 0;

/**
 * Fires when the app no longer uses the camera for photos. A phone runs only one camera at a time: a video call has
 * lost its picture meanwhile, and has to restart its camera.
 */
export const cameraIsFree = new Emitter();

/** Marks the camera as used for photos until the returned function is called. */
export function takeCamera(): Unsubscribe {
  previews++;
  return () => {
    previews--;
    // Wait before reporting the camera as free: when the user switches the lens, another preview mounts at once.
    setTimeout(() => previews || cameraIsFree.emit(), CLOSING);
  };
}
