import type { InputMethod } from './input_method_types';

const PLAIN_KEYBOARDS = ['numeric', 'number-pad', 'decimal-pad', 'phone-pad'];

/**
 * Phones do not report when an input method has finished. With a text keyboard it may be composing until the field
 * loses the focus.
 */
export const inputMethod: InputMethod = {
  isComposing: (_event, keyboard = 'default') => !PLAIN_KEYBOARDS.includes(keyboard),
  listenToEnd: () => () => {},
};
