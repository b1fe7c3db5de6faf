import type { InputMethod } from './input_method_types';

const PLAIN_KEYBOARDS = ['numeric', 'number-pad', 'decimal-pad', 'phone-pad'];

/** Phones do not say when an input method is done: with a keyboard for texts it may be until the field is left. */
export const inputMethod: InputMethod = {
  isComposing: (_event, keyboard = 'default') => !PLAIN_KEYBOARDS.includes(keyboard),
  listenToEnd: () => () => {},
};
