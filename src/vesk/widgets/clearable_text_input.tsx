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
  /** It grows with its text up to so many lines. */
  maxLines?: number;
  /** Of the button that empties it, in the design frame. */
  clearSize?: number;
  /** False for a text that counts as none. */
  canClear?: boolean;
  onFocusChange?: (hasFocus: boolean) => void;
}

/** A field without a border that fills the rest of a row. While it is edited, a button empties it. */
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
        {/* A browser's field does not grow by itself; an unseen copy of the text gives it its height. */}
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
        // Were the lines to break anew when the focus goes, the tap that takes it would miss what it was meant for.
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
    // Room for the finger; a text that scrolls would show in a padding.
    borderTopWidth: w(10),
    borderBottomWidth: w(10),
    borderColor: 'transparent',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  clear: { padding: w(CLEAR_PADDING) },
}));
