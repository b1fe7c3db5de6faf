import { useEffect } from 'react';
import { Platform, StyleSheet, Text, TextInput, type TextInputKeyPressEvent, View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { CustomTextButton } from '@/vesk_base/widgets/custom_text_button';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { ChatCommentAndReplyViewModel } from './chat_comment_and_reply_view_model';

const MOST_LINES = 5;

/** Where a reply is written. It comes and goes with the keyboard. */
export function ReplyBox({ model }: { model: ChatCommentAndReplyViewModel }) {
  const draft = useSelector(model, it => it.draft);
  const send = () => void model.saveComment();

  useEffect(() => {
    let wasShown = keyboard.height > 0;
    return keyboard.listen(height => {
      if (wasShown && !height) model.closeReply();
      wasShown = height > 0;
    });
  }, [model]);

  /** A browser's field of several lines has no key that sends, and its keyboard cannot be put away. */
  const onBrowserKey = (event: TextInputKeyPressEvent) => {
    const { key, shiftKey, isComposing } = event.nativeEvent as KeyPress;
    if (isComposing) return;
    if (key === 'Escape') model.closeReply();
    if (key !== 'Enter' || shiftKey) return;
    event.preventDefault();
    send();
  };

  return (
    <View style={styles.bar}>
      <View style={styles.box}>
        <View>
          {/* Gives the field its height, which a browser would not. */}
          <Text aria-hidden style={[styles.text, styles.unseen]}>{`${draft}\u200B`}</Text>
          <TextInput
            autoFocus
            multiline
            value={draft}
            placeholder={`回复@${model.target?.nickname ?? ''}`}
            placeholderTextColor={AppColors.grey99}
            cursorColor={AppColors.theme}
            selectionColor={Platform.OS === 'ios' ? AppColors.theme : `${AppColors.theme}4D`}
            enterKeyHint="send"
            submitBehavior="submit"
            style={[StyleSheet.absoluteFill, styles.text, styles.field]}
            onChangeText={text => model.writeDraft(text)}
            onSubmitEditing={send}
            onKeyPress={Platform.OS === 'web' ? onBrowserKey : undefined}
            onBlur={() => model.closeReply()}
          />
        </View>
      </View>
      <View {...keepFocus}>
        <CustomTextButton
          text="发送"
          fontSize={sp(13)}
          color={AppColors.theme}
          width={w(58)}
          height={w(40)}
          enabled={model.sendBtnEnabled}
          onTap={send}
        />
      </View>
    </View>
  );
}

interface KeyPress {
  key: string;
  shiftKey?: boolean;
  isComposing?: boolean;
}

const styles = scaledStyles(() => ({
  bar: { flexDirection: 'row', alignItems: 'flex-end', paddingLeft: w(16), paddingVertical: w(10) },
  box: {
    flex: 1,
    paddingHorizontal: w(12),
    paddingVertical: w(10),
    borderRadius: w(6),
    backgroundColor: AppColors.greyF7,
  },
  text: { color: AppColors.grey33, fontSize: sp(14), lineHeight: sp(20) },
  unseen: { maxHeight: sp(20) * MOST_LINES, opacity: 0, overflow: 'hidden' },
  field: { padding: 0, outlineStyle: 'solid', outlineWidth: 0, textAlignVertical: 'top' },
}));
