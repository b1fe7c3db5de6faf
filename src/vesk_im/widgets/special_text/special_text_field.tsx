import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { Platform, TextInput } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { useFieldMenu } from './field_menu';
import { FoldedText } from './folded_text';
import { LINE_HEIGHT, type SpecialTextFieldProps } from './special_text_field_types';

/** Milliseconds after which a press opens the menu. */
const LONG_PRESS = 500;

/** Android keeps the system's menu: it clears the selection if `contextMenuHidden` is set. */
const hasOwnMenu = Platform.OS === 'ios';

/** Delay of the workaround below in milliseconds. Short enough that the user has not tapped the field yet. */
const MOUNT_TIME = 200;

/**
 * Workaround: on iOS, the return key and caret colour have to be set after mounting. React Native reuses native views
 * and applies only changed props, but loses these two if the reused field had a single line (`_setMultiline` in
 * react-native's RCTTextInputComponentView.mm).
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

/** A text field that shows the app's emoji as Unicode emoji, because text fields on phones cannot contain images. */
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
  /** The text after the user's last edit. */
  const typed = useRef(controller.text);
  const text = useSelector(controller, it => it.text);
  const folded = useMemo(() => new FoldedText(text), [text]);
  const lineHeight = style.fontSize * LINE_HEIGHT;
  const menu = useFieldMenu(input, { controller, format });
  const showMenu = () => hasOwnMenu && menu.show();
  const pressTime = useRef(0);

  const showSelection = useCallback(() => {
    const { toShown } = new FoldedText(controller.text);
    const { baseOffset, extentOffset } = controller.lastSelection;
    input.current?.setSelection(toShown(baseOffset), toShown(extentOffset));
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

  useLayoutEffect(() => {
    // After the user's own edits the caret is already right. After changes by the app it has to be set, also for a field
    // without focus: Android moves its caret in proportion to the text's length, even into the middle of an emoji
    // (SpannableStringBuilder.java, replace).
    if (typed.current === text) return;
    typed.current = text;
    showSelection();
  }, [controller, text, showSelection]);

  const sends = (alwaysSubmits || Platform.OS === 'ios') && onSubmit;
  const isMounted = useIsMounted();
  const caretColor = isMounted ? cursorColor : undefined;
  // With `autoFocus`, set the return key at once: the keyboard opens immediately, and would keep the default key.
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
        // Android reports the caret that a tap has set before it reports the focus, and nothing without focus.
        if (Platform.OS === 'ios' && !controller.hasFocus) return;
        // `folded` may be stale: a key press changes the text and the selection before the next render.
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
        // Not while the user types: replacing the text would destroy an unfinished IME composition.
        if (format) controller.setValue(format(controller.text, controller.text));
        controller.changeFocus(false);
        menu.hide();
        onBlur?.();
      }}
      onSubmitEditing={onSubmit}
    />
  );
}
