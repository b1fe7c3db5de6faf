import { Emitter, type Unsubscribe } from '../emitter';

/** The native preview closes its camera a little after it has left the page. */
const CLOSING = 300;
let previews = 0;

/**
 * The app has closed the camera with which it takes photos. A phone runs one camera at a time, the last that was opened,
 * and a call does not get its own back by itself.
 */
export const cameraIsFree = new Emitter();

/** From now until the returned function is called the app takes photos. */
export function takeCamera(): Unsubscribe {
  previews++;
  return () => {
    previews--;
    // The other lens may follow at once.
    setTimeout(() => previews || cameraIsFree.emit(), CLOSING);
  };
}
