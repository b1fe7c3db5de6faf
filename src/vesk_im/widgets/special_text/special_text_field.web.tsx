import { type KeyboardEvent, useEffect, useId, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';

import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { useFieldMenu } from './field_menu';
import { LINE_HEIGHT, type SpecialTextFieldProps } from './special_text_field_types';
import { editText } from './text_editor.web';

/** A text field that shows the app's emoji as images. */
export function SpecialTextField({
  controller,
  placeholder,
  placeholderTextColor = AppColors.grey99,
  cursorColor,
  autoFocus = false,
  format,
  onSubmit,
  alwaysSubmits = false,
  onBlur,
  maxLines = 5,
  style,
}: SpecialTextFieldProps) {
  const field = useRef<Text>(null);
  const id = useId();
  const [isBlank, setBlank] = useState(!controller.text);
  const menu = useFieldMenu(field, { controller, format });
  const { fontSize } = style;

  useLayoutEffect(() => {
    const size = `${fontSize * 1.3}px`;
    const emojiStyle = () => ({
      width: size,
      height: size,
      margin: `${w(2)}px ${w(1)}px ${w(1)}px`,
      verticalAlign: 'bottom',
    });
    return editText(field.current as unknown as HTMLElement, controller, {
      format,
      emojiStyle,
      onBlank: setBlank,
      menu,
    });
  }, [controller, format, fontSize, menu]);

  useEffect(() => {
    if (autoFocus) controller.requestFocus();
  }, [controller, autoFocus]);

  const onKeyDown = (event: KeyboardEvent) => {
    if (event.nativeEvent.isComposing) return;
    // Replaces closing the on-screen keyboard, which a desktop browser does not have.
    if (event.key === 'Escape') controller.unfocus();
    if (event.key !== 'Enter' || event.shiftKey || !alwaysSubmits) return;
    event.preventDefault();
    onSubmit?.();
  };

  const lineHeight = fontSize * LINE_HEIGHT;
  return (
    <View style={styles.place}>
      {isBlank && (
        <Text
          aria-hidden
          numberOfLines={1}
          style={[style, styles.placeholder, { lineHeight, color: placeholderTextColor }]}
        >
          {placeholder}
        </Text>
      )}
      {/* The colour of the selection can only be set in a style sheet, not inline. */}
      {cursorColor && (
        <style>{`[data-field="${id}"]::selection, [data-field="${id}"] ::selection { background: ${cursorColor}4D }`}</style>
      )}
      <Text
        ref={field}
        aria-label={placeholder}
        style={[
          style,
          styles.field,
          { lineHeight, maxHeight: lineHeight * maxLines, caretColor: cursorColor } as TextStyle,
        ]}
        {...({
          role: 'textbox',
          'aria-multiline': true,
          dataSet: { field: id },
          onKeyDown,
          onBlur,
        } as object)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { flexGrow: 1, flexShrink: 1 },
  placeholder: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  field: {
    display: 'block',
    overflowY: 'auto',
    outlineStyle: 'none',
    cursor: 'text',
  } as unknown as TextStyle,
});
