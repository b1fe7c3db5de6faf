import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { CustomTextButton } from '@/vesk_base/widgets/buttons/custom_text_button';
import { useUnfocusWithKeyboard } from '@/vesk_base/widgets/input/use_unfocus_with_keyboard';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { SpecialTextField } from '../../../widgets/special_text/special_text_field';
import { TextEditingController } from '../../../widgets/special_text/text_editing_controller';
import type { ChatCommentAndReplyViewModel } from './chat_comment_and_reply_view_model';

/** The text field for a reply. It closes with the keyboard, but not while one keyboard replaces another. */
export function ReplyBox({ model }: { model: ChatCommentAndReplyViewModel }) {
  const [controller] = useState(() => new TextEditingController(model.draft));
  const canSend = useSelector(model, it => it.sendBtnEnabled);
  const send = () => void model.saveComment();

  useEffect(() => controller.addListener(() => model.writeDraft(controller.written)), [controller, model]);

  useUnfocusWithKeyboard();

  return (
    <View style={styles.bar}>
      <View style={styles.box}>
        <SpecialTextField
          autoFocus
          alwaysSubmits
          controller={controller}
          placeholder={`回复@${model.target?.nickname ?? ''}`}
          cursorColor={AppColors.theme}
          style={styles.text}
          onSubmit={send}
          onBlur={() => model.closeReply()}
        />
      </View>
      <View {...keepFocus}>
        <CustomTextButton
          text="发送"
          fontSize={sp(13)}
          color={AppColors.theme}
          width={w(58)}
          height={w(40)}
          enabled={canSend}
          onTap={send}
        />
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  bar: { flexDirection: 'row', alignItems: 'flex-end', paddingLeft: w(16), paddingVertical: w(10) },
  box: {
    flex: 1,
    flexDirection: 'row',
    paddingHorizontal: w(12),
    paddingVertical: w(10),
    borderRadius: w(6),
    backgroundColor: AppColors.greyF7,
  },
  text: { color: AppColors.grey33, fontSize: sp(14) },
}));
