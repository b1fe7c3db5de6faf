import type { Unsubscribe } from '../emitter';

/** A browser lets a page with a call go on by itself. */
export const stayAlive =
  (_title: string, _text: string): Unsubscribe =>
  () => {};
