/*
 * Relies on the browser's own composition state and event, so the keyboard type that callers may
 * pass is ignored.
 */
import type { InputMethod } from './input_method_types';

export const inputMethod: InputMethod = {
  isComposing: event => (event.nativeEvent as unknown as InputEvent).isComposing,
  listenToEnd(field, listener) {
    const element = field as unknown as HTMLElement;
    element.addEventListener('compositionend', listener);
    return () => element.removeEventListener('compositionend', listener);
  },
};
