import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { Platform, TextInput } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { useFieldMenu } from './field_menu';
import { FoldedText } from './folded_text';
import { LINE_HEIGHT, type SpecialTextFieldProps } from './special_text_field_types';

/** Milliseconds after which a press asks for the menu. */
const LONG_PRESS = 500;

/** Android drops what is selected as soon as its own menu is refused. */
const hasOwnMenu = Platform.OS === 'ios';

/** Milliseconds after which the system has a new field on the screen. Nobody has tapped it by then. */
const MOUNT_TIME = 200;

/**
 * Whether the field may ask for its return key and its caret's colour. An iPhone makes a new field of the view of a
 * former one, and sets only what differs. It forgets these two when that had a single line, so the same ones would be
 * missing.
 */
function useIsMounted() {
  const [isMounted, setMounted] = useState(Platform.OS !== 'ios');
  useEffect(() => {
    if (isMounted) return;
    const timer = setTimeout(() => setMounted(true), MOUNT_TIME);
    return () => clearTimeout(timer);
  }, [isMounted]);
  return isMounted;
}

/** A text field in which each emoji is one character: those of phones show no pictures. */
export function SpecialTextField({
  controller,
  placeholder,
  placeholderTextColor = AppColors.grey99,
  cursorColor,
  autoFocus,
  format,
  onSubmit,
  alwaysSubmits = false,
  onBlur,
  maxLines = 5,
  style,
}: SpecialTextFieldProps) {
  const input = useRef<TextInput>(null);
  /** What the user's last edit has made of the text. */
  const typed = useRef(controller.text);
  const text = useSelector(controller, it => it.text);
  const folded = useMemo(() => new FoldedText(text), [text]);
  const lineHeight = style.fontSize * LINE_HEIGHT;
  const menu = useFieldMenu(input, { controller, format });
  const showMenu = () => hasOwnMenu && menu.show();
  const pressTime = useRef(0);

  const showSelection = useCallback(() => {
    const { toShown } = new FoldedText(controller.text);
    input.current?.setSelection(
      toShown(controller.selection.baseOffset),
      toShown(controller.selection.extentOffset),
    );
  }, [controller]);

  useEffect(
    () =>
      controller.attach({
        focus: () => input.current?.focus(),
        blur: () => input.current?.blur(),
        showSelection,
      }),
    [controller, showSelection],
  );

  useEffect(() => {
    // The caret follows the user by itself, but not what others write.
    if (typed.current === text || !controller.hasFocus) return;
    typed.current = text;
    showSelection();
  }, [controller, text, showSelection]);

  const sends = (alwaysSubmits || Platform.OS === 'ios') && onSubmit;
  const isMounted = useIsMounted();
  const caretColor = isMounted ? cursorColor : undefined;
  // An open keyboard changes its key no more.
  const hasKey = isMounted || autoFocus;
  return (
    <TextInput
      ref={input}
      accessibilityLabel={placeholder}
      autoFocus={autoFocus}
      multiline
      contextMenuHidden={hasOwnMenu}
      autoCorrect={false}
      placeholder={placeholder}
      placeholderTextColor={placeholderTextColor}
      cursorColor={cursorColor}
      selectionHandleColor={AppColors.grey33}
      selectionColor={caretColor && Platform.OS === 'android' ? `${caretColor}4D` : caretColor}
      returnKeyType={sends && hasKey ? 'send' : 'default'}
      submitBehavior={sends ? 'submit' : 'newline'}
      style={[style, { flex: 1, padding: 0, lineHeight, maxHeight: lineHeight * maxLines }]}
      value={folded.shown}
      onChangeText={shown => {
        const edit = folded.edit(shown);
        typed.current = edit.text;
        controller.acceptEdit(edit.text, edit.caret);
      }}
      onSelectionChange={({ nativeEvent: { selection } }) => {
        if (!controller.hasFocus) return;
        // A key's press tells the new text and the new caret in one go, before the text is drawn again.
        const { toText } = new FoldedText(controller.text);
        controller.select(toText(selection.start), toText(selection.end));
        if (selection.start < selection.end) showMenu();
        else menu.hide();
      }}
      onPressIn={() => {
        pressTime.current = Date.now();
        menu.hide();
      }}
      onPressOut={() => {
        if (controller.hasFocus && Date.now() - pressTime.current >= LONG_PRESS) showMenu();
      }}
      onFocus={() => controller.changeFocus(true)}
      onBlur={() => {
        // Not while somebody types: it may be the unfinished work of an input method.
        if (format) controller.setValue(format(controller.text, controller.text));
        controller.changeFocus(false);
        menu.hide();
        onBlur?.();
      }}
      onSubmitEditing={onSubmit}
    />
  );
}
