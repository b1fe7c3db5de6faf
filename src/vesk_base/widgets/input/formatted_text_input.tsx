import { type RefObject, useEffect, useRef, useState } from 'react';
import { Platform, TextInput, type TextInputChangeEvent, type TextInputProps } from 'react-native';

import { inputMethod } from '@/platform/input/input_method';

import {
  applyFormatters,
  type TextFormatter,
  withoutHiddenMarks,
  withoutInputMarks,
} from '../../utils/text_formatters';

interface Props extends Omit<TextInputProps, 'onChange'> {
  value: string;
  onChangeText: (text: string) => void;
  /** Applied one after the other. */
  formatters?: readonly TextFormatter[];
  ref?: RefObject<TextInput | null>;
}

/**
 * A text field that applies formatters to its text. `onChangeText` always gets the formatted text. The field shows it
 * only after an IME composition has ended, because changing the text would break the composition.
 */
export function FormattedTextInput({ value, onChangeText, formatters = [], onBlur, ref, ...props }: Props) {
  const ownRef = useRef<TextInput>(null);
  const field = ref ?? ownRef;
  /** During an IME composition: the field's text, the text before it, and the last text passed to `onChangeText`. */
  const [unfinished, setDraft] = useState<{ text: string; before: string; told: string } | null>(null);
  // Dropped if the page has changed or cleared `value` meanwhile.
  const draft = unfinished?.told === value ? unfinished : null;

  useEffect(() => inputMethod.listenToEnd(field.current!, () => setDraft(null)), [field]);

  const onChange = (event: TextInputChangeEvent) => {
    const { text } = event.nativeEvent;
    const before = draft?.before ?? value;
    // On Android, pasted line breaks remain in a single-line field, where they are invisible.
    const lines = props.multiline ? text : text.replace(/[\r\n]/g, '');
    const edited = withoutHiddenMarks(withoutInputMarks(lines));
    const told = applyFormatters(formatters, before, edited);
    setDraft(inputMethod.isComposing(event, props.keyboardType) ? { text, before, told } : null);
    onChangeText(told);
  };

  return (
    <TextInput
      // On iOS, this is also the colour of the caret.
      selectionColor={(Platform.OS === 'ios' && props.cursorColor) || undefined}
      {...props}
      ref={field}
      value={draft?.text ?? value}
      onChange={onChange}
      onBlur={event => {
        setDraft(null);
        onBlur?.(event);
      }}
    />
  );
}
