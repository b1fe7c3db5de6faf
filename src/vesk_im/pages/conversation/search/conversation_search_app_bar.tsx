/*
 * The top bar of the search page, with a text field, a button that clears it and a button that
 * cancels. The bar owns the text and reports each change to its parent, which does the searching.
 * Submitting reports the text separately, so the parent can react differently to a finished entry
 * than to typing.
 */
import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';
import { limitLength } from '@/vesk_base/utils/text_formatters';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';

import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';

interface Props {
  onChanged: (text: string) => void;
  onEditingComplete: (text: string) => void;
  onCancel: () => void;
}

/**
 * The most that can be typed, enforced by the formatter of the field.
 */
const LONGEST = 50;

export function ConversationSearchAppBar({ onChanged, onEditingComplete, onCancel }: Props) {
  const [text, setText] = useState('');
  // Typing and the clear button share this path. Clearing must go through it too, or the parent
  // would keep the results of the old keyword beside an empty field.
  const change = (next: string) => {
    setText(next);
    onChanged(next);
  };
  // The margin keeps the bar below the notch or status bar.
  return (
    <View style={[styles.bar, { marginTop: useSafeAreaInsets().top }]}>
      <StatusBar barStyle="dark-content" />
      <View style={styles.box}>
        <FormattedTextInput
          autoFocus
          value={text}
          formatters={[limitLength(LONGEST)]}
          onChangeText={change}
          onSubmitEditing={() => onEditingComplete(text)}
          enterKeyHint="search"
          placeholder="搜索客户昵称/地区/服务人员"
          placeholderTextColor={AppColors.greyBB}
          selectionColor={imContext.primaryColor}
          style={styles.field}
        />
        {text !== '' && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="清除"
            onPress={() => change('')}
            style={styles.clear}
          >
            <ImIcon name={R.libAssetsLiveLiveInputClear} size={16} />
          </Pressable>
        )}
      </View>
      <Pressable accessibilityRole="button" onPress={onCancel} style={styles.cancel}>
        <Text style={styles.cancelText}>取消</Text>
      </Pressable>
    </View>
  );
}

/**
 * The radius of 18 is half the height of 36, which gives round ends; change them together.
 * `minWidth: 0` lets the field shrink in a browser, where its natural width could push the clear
 * button out of the box. `outlineWidth: 0` removes the browser's focus ring, and `paddingVertical:
 * 0` the default padding on Android.
 */
const styles = scaledStyles(() => ({
  bar: { flexDirection: 'row', alignItems: 'center', height: 56, paddingLeft: w(16) },
  box: { flex: 1, flexDirection: 'row', height: 36, borderRadius: 18, backgroundColor: AppColors.greyF7 },
  field: {
    flex: 1,
    minWidth: 0,
    outlineWidth: 0,
    outlineStyle: 'solid',
    paddingVertical: 0,
    paddingLeft: w(16),
    color: AppColors.black11,
    fontSize: sp(14),
  },
  clear: { justifyContent: 'center', paddingHorizontal: w(12) },
  cancel: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: w(16) },
  cancelText: { color: AppColors.grey33, fontSize: sp(15) },
}));
