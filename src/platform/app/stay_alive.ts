import type { Unsubscribe } from '../emitter';

/**
 * Lets a call go on while the user looks at another app, until the returned function is called. Only Android has to be asked
 * for it: a browser leaves a page with a call alone, and an iPhone keeps an app alive for as long as it sounds.
 */
export const stayAlive =
  (_title: string, _text: string): Unsubscribe =>
  () => {};
