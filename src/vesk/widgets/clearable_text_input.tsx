import { type ComponentProps, useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';

import { R } from '../res/r';
import { AppTheme } from '../res/theme/app_theme';
import { Icon } from './icon';

const LINE_HEIGHT = 20;
const CLEAR_PADDING = 8;

interface Props extends Omit<ComponentProps<typeof FormattedTextInput>, 'style' | 'onFocus' | 'onBlur'> {
  /** The field grows with its text up to this number of lines. */
  maxLines?: number;
  /** The size of the clear button, in design pixels. */
  clearSize?: number;
  /** False hides the clear button, for a text that counts as empty, such as a default. */
  canClear?: boolean;
  onFocusChange?: (hasFocus: boolean) => void;
}

/** A borderless text field that fills the rest of a row. While it has the focus, a button clears it. */
export function ClearableTextInput({
  maxLines = 1,
  clearSize = 16,
  canClear = true,
  onFocusChange,
  ...field
}: Props) {
  const [hasFocus, setHasFocus] = useState(false);
  const noteFocus = (has: boolean) => {
    setHasFocus(has);
    onFocusChange?.(has);
  };
  return (
    <View style={styles.row}>
      <View style={styles.place}>
        {/* Browsers do not grow a field with its text, so an invisible copy of the text sets the height. */}
        <Text
          aria-hidden
          numberOfLines={Number.isFinite(maxLines) ? maxLines : undefined}
          style={[styles.text, styles.copy]}
        >
          {`${maxLines > 1 ? field.value : ''}\u200B`}
        </Text>
        <FormattedTextInput
          multiline={maxLines > 1}
          returnKeyType="done"
          submitBehavior="blurAndSubmit"
          blurOnSubmit
          placeholderTextColor={AppColors.greyBB}
          cursorColor={AppColors.theme}
          {...field}
          onFocus={() => noteFocus(true)}
          onBlur={() => noteFocus(false)}
          style={[styles.text, styles.field]}
        />
      </View>
      {hasFocus && canClear && !!field.value ? (
        <View {...keepFocus}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="清除"
            tabIndex={-1}
            style={styles.clear}
            onPress={() => field.onChangeText('')}
          >
            <Icon name={R.assetsImagesMineAddressInputClearIcon} size={clearSize} />
          </Pressable>
        </View>
      ) : (
        // Keeps the button's space: if a blur made the text wrap anew, the target of the user's tap would move away.
        maxLines > 1 && !!field.value && <View style={{ width: w(clearSize + 2 * CLEAR_PADDING) }} />
      )}
    </View>
  );
}

const styles = scaledStyles(() => ({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  place: { flex: 1 },
  text: { ...AppTheme.black1114, lineHeight: w(LINE_HEIGHT) },
  copy: { marginVertical: w(10), opacity: 0 },
  field: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    width: '100%',
    padding: 0,
    // Enlarges the touch area. Scrolled text would be visible in a padding, but not in a border.
    borderTopWidth: w(10),
    borderBottomWidth: w(10),
    borderColor: 'transparent',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  clear: { padding: w(CLEAR_PADDING) },
}));
