/*
 * Edits a text that lives in the chat model and not in the component: each change goes out through
 * `setText` and comes back through the selector. The keyboard's send key and the button share one
 * handler. Mounting takes the focus, and losing it clears the model's keyboard state, on which the
 * bar of the room shows its buttons again.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keepFocus } from '@/platform/input/keep_focus';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';
import { useKeyboardHeight } from '@/vesk_base/widgets/input/use_keyboard_height';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import type { PubLiveMsgActionVm } from '../chat/pub_live_msg_action_vm';
import { IconButton } from '../live_parts';

interface Props {
  chat: Pick<
    PubLiveMsgActionVm,
    'addListener' | 'text' | 'setText' | 'sendImTextMessage' | 'setKeyboardState'
  >;
  /**
   * Applied inline, because `field` sets no font size of its own.
   */
  fontSize?: number;
}

/** The text field while the user writes. It sits on top of the keyboard, and closes when it loses the focus. */
export function LiveTextInput({ chat, fontSize = sp(13) }: Props) {
  const text = useSelector(chat, it => it.text);
  // The larger of the two and not their sum: a keyboard of 300 over an inset of 34 gives 300, and
  // with no keyboard the inset of 34 remains.
  const paddingBottom = Math.max(useKeyboardHeight(), useSafeAreaInsets().bottom);
  // Takes no text, since the model already holds what was typed.
  const send = () => void chat.sendImTextMessage();
  // The buttons are wrapped in `keepFocus` because a tap that took the focus from the field would
  // fire `onBlur` and close the whole bar.
  return (
    <View style={[styles.bar, { paddingBottom }]}>
      <FormattedTextInput
        autoFocus
        value={text}
        placeholder="聊点什么吧"
        placeholderTextColor={AppColors.grey99}
        cursorColor={imContext.primaryColor}
        selectionColor={imContext.primaryColor}
        returnKeyType="send"
        style={[styles.field, { fontSize }]}
        onChangeText={it => chat.setText(it)}
        onSubmitEditing={send}
        onBlur={() => chat.setKeyboardState(false)}
      />
      <View {...keepFocus} style={styles.buttons}>
        {!!text && (
          <IconButton
            label="清空"
            icon={R.libAssetsLiveLiveInputClear}
            size={24}
            onPress={() => chat.setText('')}
          />
        )}
        <GradientBgButton
          title="发送"
          width={w(50)}
          height={w(32)}
          fontSize={sp(13)}
          enabled={!!text}
          avoidBatter={false}
          onTap={send}
        />
      </View>
    </View>
  );
}

/**
 * `minWidth: 0` lets the field shrink in its row instead of pushing the buttons out, and the zero
 * outline removes the browser's focus ring.
 */
const styles = scaledStyles(() => ({
  bar: { flexDirection: 'row', paddingLeft: w(18), backgroundColor: AppColors.white },
  field: {
    flex: 1,
    minWidth: 0,
    height: w(44),
    padding: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
    color: AppColors.black11,
  },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: w(10), paddingHorizontal: w(10) },
}));
