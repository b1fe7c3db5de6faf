import type { TextInput, TextInputChangeEvent, TextInputProps } from 'react-native';

import type { Unsubscribe } from '../emitter';

/** What turns key presses into Chinese characters. Whoever rewrites the text meanwhile destroys its work. */
export interface InputMethod {
  isComposing(event: TextInputChangeEvent, keyboard?: TextInputProps['keyboardType']): boolean;
  /** Tells when a piece of text is finished. */
  listenToEnd(field: TextInput, listener: () => void): Unsubscribe;
}
