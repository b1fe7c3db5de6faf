import type { ColorValue, TextStyle } from 'react-native';

import type { TextEditingController } from './text_editing_controller';

export interface SpecialTextFieldProps {
  controller: TextEditingController;
  /** Shown while the field is empty, and what a screen reader calls the field. */
  placeholder: string;
  placeholderTextColor?: ColorValue;
  /** Of the caret, and paler of what is selected; as "#RRGGBB". */
  cursorColor?: string;
  autoFocus?: boolean;
  /** Decides what becomes of an edit, for example of one that makes the text too long. */
  format?: (oldText: string, newText: string) => string;
  /** Makes the enter key of an iPhone a key that sends. All others begin another line. */
  onSubmit?: () => void;
  /** Makes the enter key send everywhere; in a browser, Shift with it still begins a line. */
  alwaysSubmits?: boolean;
  onBlur?: () => void;
  /** Beyond so many lines it scrolls. */
  maxLines?: number;
  style: TextStyle & { fontSize: number };
}

export const LINE_HEIGHT = 1.4;
