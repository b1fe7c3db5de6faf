import type { Unsubscribe } from '../emitter';

/**
 * Keeps a call running in the background until the returned function is called. Only Android needs this: browsers do
 * not suspend a page with a call, and iOS suspends no app that plays sound.
 */
export const stayAlive =
  (_title: string, _text: string): Unsubscribe =>
  () => {};
