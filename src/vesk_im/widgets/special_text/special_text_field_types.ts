import type { ColorValue, TextStyle } from 'react-native';

import type { TextEditingController } from './text_editing_controller';

export interface SpecialTextFieldProps {
  controller: TextEditingController;
  /** Shown while the field is empty. Also the field's name for screen readers. */
  placeholder: string;
  placeholderTextColor?: ColorValue;
  /** The colour of the caret and, partly transparent, of the selection. In the form "#RRGGBB". */
  cursorColor?: string;
  autoFocus?: boolean;
  /** Returns the text that is accepted after an edit, for example a shortened one. */
  format?: (oldText: string, newText: string) => string;
  /** On iOS, the return key calls this. Elsewhere it inserts a line break, unless `alwaysSubmits` is set. */
  onSubmit?: () => void;
  /** The return key calls `onSubmit` everywhere. In a browser, Shift and Enter still insert a line break. */
  alwaysSubmits?: boolean;
  onBlur?: () => void;
  /** With more lines the field scrolls. */
  maxLines?: number;
  style: TextStyle & { fontSize: number };
}

export const LINE_HEIGHT = 1.4;
