import type { TextInput, TextInputChangeEvent, TextInputProps } from 'react-native';

import type { Unsubscribe } from '../emitter';

/**
 * An input method composes Chinese characters from key presses. Changing the field's text meanwhile breaks the
 * composition.
 */
export interface InputMethod {
  isComposing(event: TextInputChangeEvent, keyboard?: TextInputProps['keyboardType']): boolean;
  /** Calls `listener` when a composition has ended. */
  listenToEnd(field: TextInput, listener: () => void): Unsubscribe;
}
