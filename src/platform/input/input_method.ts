import type { InputMethod } from './input_method_types';

const PLAIN_KEYBOARDS = ['numeric', 'number-pad', 'decimal-pad', 'phone-pad'];

/**
 * Phones do not report whether an input method is composing. So a field with a text keyboard counts as composing until
 * it loses the focus, and one with a number pad never does.
 */
export const inputMethod: InputMethod = {
  isComposing: (_event, keyboard = 'default') => !PLAIN_KEYBOARDS.includes(keyboard),
  listenToEnd: () => () => {},
};
