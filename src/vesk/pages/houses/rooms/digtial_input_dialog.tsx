import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { limitLength, plainLetters } from '@/vesk_base/utils/text_formatters';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';

import { R } from '../../../res/r';
import { AppDecoration } from '../../../res/theme/app_decoration';
import { AppTheme } from '../../../res/theme/app_theme';
import { IconButton } from '../../../widgets/icon';

const NAME_FORMAT = [plainLetters, limitLength(10)];

interface Props {
  initialText?: string;
  hintText?: string;
  onCancel: () => void;
  /** Called with the unchecked text. The caller has to check it and to close the dialog. */
  onConfirm: (text: string) => void;
}

/** Content for `showDialog` that asks for a room's name. */
export function DigtialInputDialog({
  initialText = '',
  hintText = '请输入自定义房间名称',
  onCancel,
  onConfirm,
}: Props) {
  const [text, setText] = useState(initialText);
  /** False until the user types or moves the cursor. Until then, the cursor is at the end, without a clear button. */
  const [isTouched, setTouched] = useState(false);
  const end = initialText.length;

  return (
    <View style={styles.card}>
      <Text accessibilityRole="header" style={styles.title}>
        自定义房间
      </Text>
      <View style={styles.box}>
        <FormattedTextInput
          autoFocus
          accessibilityLabel="房间名称"
          value={text}
          selection={isTouched || !end ? undefined : { start: end, end }}
          placeholder={hintText}
          placeholderTextColor={AppColors.greyBB}
          formatters={NAME_FORMAT}
          style={styles.input}
          onChangeText={it => {
            setText(it);
            setTouched(true);
          }}
          onSelectionChange={event => event.nativeEvent.selection.start !== end && setTouched(true)}
        />
        {isTouched && text !== '' && (
          <View {...keepFocus}>
            <IconButton
              name={R.assetsImagesMineMineIconClear}
              size={16}
              label="清除"
              style={styles.clear}
              onPress={() => setText('')}
            />
          </View>
        )}
      </View>
      <View style={styles.buttons}>
        <Pressable accessibilityRole="button" style={styles.cancel} onPress={onCancel}>
          <Text style={AppTheme.grey3314}>取消</Text>
        </Pressable>
        <GradientBgButton
          title="确定"
          width={w(124)}
          height={w(40)}
          fontSize={sp(14)}
          avoidBatter={false}
          onTap={() => onConfirm(text)}
        />
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  card: { width: w(300), padding: w(20), gap: w(20), borderRadius: w(12), backgroundColor: AppColors.white },
  title: { ...AppTheme.black1116Med, textAlign: 'center' },
  box: {
    height: w(44),
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: w(6),
    backgroundColor: AppColors.greyF7,
  },
  input: {
    ...AppTheme.black1114,
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingVertical: 0,
    paddingHorizontal: w(12),
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  clear: { padding: w(12) },
  buttons: { flexDirection: 'row', justifyContent: 'space-between' },
  cancel: {
    ...AppDecoration.whiteBorderEE0Point56,
    width: w(124),
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: AppColors.greyCC,
  },
}));
