import { type ReactNode, useEffect, useState } from 'react';
import { Platform, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keepFocus } from '@/platform/input/keep_focus';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { TouchIconWidget, TouchWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import { imContext } from '../../im_context';
import { R } from '../../res/r';
import type { ChatFunctionNotifier } from '../../view_model/chat_function_notifier';
import type { ChatBottomBarUtil } from './chat_bottom_bar_util';
import { ChatEmojiGrid } from './chat_emoji_grid';
import { ChatPanel } from './chat_panel';
import { ChatTextBox } from './chat_text_box';

interface ChatBottomBarProps {
  util: ChatBottomBarUtil;
  /** True in the chat with the customer service, which has no voice messages. */
  isCustomerConversation: boolean;
  /** If false, the buttons are disabled, and `disabledText` replaces the text field. */
  keyboardEnabled?: boolean;
  disabledText?: string;
  /** Replaces the text field after the user has switched to voice messages. */
  voiceButton: ReactNode;
  /** The panel that the plus button opens. */
  morePanel: ReactNode;
}

/** The input row of a chat, and below it the space for the keyboard, the emoji panel or the "more" panel. */
export function ChatBottomBar({
  util,
  isCustomerConversation,
  keyboardEnabled = true,
  disabledText = '',
  voiceButton,
  morePanel,
}: ChatBottomBarProps) {
  const notifier = util.functionNotifier;
  const { isVoice, canSend, showEmoji, showMore, keyboardHeight, emojiPanelHeight, morePanelHeight } =
    useNotifiedState(notifier);
  const insets = useSafeAreaInsets();
  const keyboardIcon = { label: '键盘', image: R.libAssetsImIcMessagesKeyboardNormal };
  return (
    <View style={[styles.bar, { paddingBottom: Math.max(keyboardHeight, insets.bottom) }]}>
      <View style={[styles.row, isCustomerConversation && styles.indented]}>
        {!isCustomerConversation && (
          <IconButton
            {...(isVoice ? keyboardIcon : { label: '语音', image: R.libAssetsImIcMessagesVoiceNormal })}
            enabled={keyboardEnabled}
            onTap={() => notifier.changeTextOrVoice()}
          />
        )}
        <View style={styles.input}>
          <ChatTextBox util={util} isHidden={isVoice || !keyboardEnabled} />
          {keyboardEnabled ? isVoice && voiceButton : <ChatDisabledBar text={disabledText} />}
        </View>
        <IconButton
          {...(showEmoji ? keyboardIcon : { label: '表情', image: R.libAssetsImIcMessagesExpressionNormal })}
          enabled={keyboardEnabled}
          onTap={() => notifier.changeTextOrEmoji()}
        />
        {/* On iOS, the keyboard has a key for sending. */}
        {canSend && keyboardEnabled && Platform.OS !== 'ios' ? (
          <SendButton onTap={() => (isVoice ? notifier.changeTextOrVoice() : util.sendText())} />
        ) : (
          <IconButton
            label="更多"
            image={R.libAssetsImIcMessagesAddNormal}
            isLast
            enabled={keyboardEnabled}
            onTap={() => notifier.changeMore()}
          />
        )}
      </View>
      {showEmoji && (
        <ChatPanel height={emojiPanelHeight}>
          <ChatEmojiGrid util={util} />
        </ChatPanel>
      )}
      {showMore && <ChatPanel height={morePanelHeight}>{morePanel}</ChatPanel>}
    </View>
  );
}

/**
 * The notifier's state at its last notification. The notifier does not notify while the keyboard moves, to keep the row
 * in its place. Its own fields would already have the new values at any other render.
 */
function useNotifiedState(notifier: ChatFunctionNotifier) {
  const [state, setState] = useState(() => ({ ...notifier }));
  useEffect(() => notifier.addListener(() => setState({ ...notifier })), [notifier]);
  return state;
}

interface IconButtonProps {
  label: string;
  image: string;
  isLast?: boolean;
  enabled: boolean;
  onTap: () => void;
}

const IconButton = ({ label, isLast, onTap, ...button }: IconButtonProps) => (
  <View style={[styles.icon, isLast && styles.lastIcon]} {...keepFocus}>
    <TouchIconWidget
      {...button}
      accessibilityLabel={label}
      package="vesk_im"
      width={w(36)}
      height={w(36)}
      onTap={() => button.enabled && onTap()}
      enabledColor="#2D2D2D"
      pressedColor="#8E8E8E"
      disabledColor="#CBCBCB"
    />
  </View>
);

const ChatDisabledBar = ({ text }: { text: string }) => (
  <View style={styles.disabled}>
    <Text numberOfLines={1} style={styles.disabledText}>
      {text}
    </Text>
  </View>
);

const SendButton = ({ onTap }: { onTap: () => void }) => (
  <View style={styles.sendPlace} {...keepFocus}>
    <TouchWidget borderRadius={w(17)} onTap={onTap}>
      <View style={styles.send}>
        <Text style={styles.sendText}>发送</Text>
      </View>
    </TouchWidget>
  </View>
);

const styles = scaledStyles(() => ({
  bar: { backgroundColor: AppColors.white },
  row: { flexDirection: 'row', alignItems: 'flex-end', minHeight: w(50) },
  indented: { paddingLeft: w(10) },
  input: { flex: 1, paddingVertical: w(6) },
  icon: { marginHorizontal: w(4), marginBottom: w(7) },
  lastIcon: { marginLeft: 0 },
  disabled: {
    height: w(38),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(38),
    backgroundColor: '#EBEBEB',
  },
  disabledText: { color: AppColors.grey99, fontSize: sp(16) },
  sendPlace: { marginRight: w(8), marginBottom: w(10) },
  send: {
    paddingHorizontal: w(14),
    paddingVertical: w(6),
    borderRadius: w(17),
    backgroundColor: imContext.primaryColor,
  },
  sendText: {
    color: AppColors.white,
    fontSize: sp(14),
    lineHeight: sp(18),
    fontWeight: FontWeightExt.medium,
  },
}));
