import { type RefObject, useEffect, useRef, useState } from 'react';
import { Platform, TextInput, type TextInputChangeEvent, type TextInputProps } from 'react-native';

import { inputMethod } from '@/platform/input/input_method';

import {
  applyFormatters,
  type TextFormatter,
  withoutHiddenMarks,
  withoutSyllableGaps,
} from '../../utils/text_formatters';

interface Props extends Omit<TextInputProps, 'onChange'> {
  value: string;
  onChangeText: (text: string) => void;
  /** Applied in this order. */
  formatters?: readonly TextFormatter[];
  ref?: RefObject<TextInput | null>;
}

/**
 * A text field whose text passes through formatters. `onChangeText` only ever hears formatted texts; the field
 * itself follows when the input method has done its work.
 */
export function FormattedTextInput({ value, onChangeText, formatters = [], onBlur, ref, ...props }: Props) {
  const ownRef = useRef<TextInput>(null);
  const field = ref ?? ownRef;
  /** The unfinished text in the field, the one from before it was begun, and what `onChangeText` has heard. */
  const [unfinished, setDraft] = useState<{ text: string; before: string; told: string } | null>(null);
  // Somebody else may have written another text meanwhile, or cleared it.
  const draft = unfinished?.told === value ? unfinished : null;

  useEffect(() => inputMethod.listenToEnd(field.current!, () => setDraft(null)), [field]);

  const onChange = (event: TextInputChangeEvent) => {
    const { text } = event.nativeEvent;
    const before = draft?.before ?? value;
    // Android lets pasted line breaks into a field of one line, where nobody sees them.
    const lines = props.multiline ? text : text.replace(/[\r\n]/g, '');
    const edited = withoutHiddenMarks(withoutSyllableGaps(lines));
    const told = applyFormatters(formatters, before, edited);
    setDraft(inputMethod.isComposing(event, props.keyboardType) ? { text, before, told } : null);
    onChangeText(told);
  };

  return (
    <TextInput
      // An iPhone draws the caret in the colour of the selection.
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
