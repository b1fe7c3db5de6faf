import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Unsubscribe } from '@/platform/emitter';
import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { limitLength } from '@/vesk_base/utils/text_formatters';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';
import { useKeyboardHeight } from '@/vesk_base/widgets/input/use_keyboard_height';
import { SpecialTextField } from '@/vesk_im/widgets/special_text/special_text_field';
import { TextEditingController } from '@/vesk_im/widgets/special_text/text_editing_controller';

import { KeyboardTextEventBus, type KeyboardType } from '../../event/comments/comment_events';
import { COMMENT_BARRIER, CommentFrame, commentStyle, SendButton } from './comment_parts';
import { COMMENT_LIMIT, sendComment } from './send_comment';

interface Props {
  caseId: number;
  hintText: string;
  pendingText: string;
  keyboardType: KeyboardType;
  /** The id of the comment to reply to. */
  replyId?: number;
}

const KEYBOARD_TIME = 200;
const format = limitLength(COMMENT_LIMIT);

/** Opens the sheet to write a comment. */
export const showKeyboardUpPage = (props: Props) =>
  showSheet(() => <KeyboardUpPage {...props} />, { barrierColor: COMMENT_BARRIER });

/**
 * A text field on top of the keyboard. It announces each edit on the event bus, so that the unsent draft is still there
 * when the user comes back.
 */
class KeyboardUpPage extends BaseState<Props> {
  private readonly controller = new TextEditingController(this.props.pendingText);
  private canSend = this.props.pendingText !== '';
  private keyboardTimer?: ReturnType<typeof setTimeout>;
  private stopWatching?: Unsubscribe;

  override get isPageObserver() {
    return false;
  }

  private get content() {
    return this.controller.written.trim();
  }

  private get isSendable() {
    return this.content.length > 0 && this.content.length <= COMMENT_LIMIT;
  }

  override initState() {
    this.controller.addListener(() => this.tellEdit());
    let isOpen = keyboard.height > 0;
    this.stopWatching = keyboard.listen(height => {
      clearTimeout(this.keyboardTimer);
      // The keyboard has closed. Without `isOpen`, one that has not opened yet would count as closed too.
      if (height === 0 && isOpen) {
        this.keyboardTimer = setTimeout(() => this.controller.unfocus(), KEYBOARD_TIME);
      }
      isOpen = height > 0;
    });
  }

  override dispose() {
    clearTimeout(this.keyboardTimer);
    this.stopWatching?.();
    this.controller.dispose();
    super.dispose();
  }

  private tellEdit() {
    const { replyId = null, keyboardType, caseId } = this.props;
    VeskApplication.eventBus.fire(new KeyboardTextEventBus(this.content, replyId, keyboardType, caseId));
    this.update(() => (this.canSend = this.content !== ''));
  }

  private reply() {
    sendComment(this.props.caseId, this.content, this.props.replyId ?? null);
  }

  private readonly send = () => {
    this.reply();
    this.close();
  };

  private readonly submit = () => {
    if (this.isSendable) this.reply();
    this.close();
  };

  private readonly cancel = () => {
    this.controller.unfocus();
    this.close();
  };

  override render() {
    return (
      <View style={{ height: screen.height }}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          style={styles.outside}
          onPress={this.cancel}
        />
        <AboveKeyboard>
          <CommentFrame>
            <SpecialTextField
              controller={this.controller}
              placeholder={this.props.hintText}
              autoFocus
              format={format}
              onSubmit={this.submit}
              style={commentStyle()}
            />
          </CommentFrame>
          <SendButton isEnabled={this.canSend} onPress={this.send} />
        </AboveKeyboard>
      </View>
    );
  }
}

/** Puts the text field above the keyboard or, while that is closed, above the home indicator. */
function AboveKeyboard({ children }: { children: ReactNode }) {
  const paddingBottom = Math.max(useKeyboardHeight(), useSafeAreaInsets().bottom);
  return <View style={[styles.row, { paddingBottom }]}>{children}</View>;
}

const styles = scaledStyles(() => ({
  outside: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'flex-end', paddingLeft: w(16), backgroundColor: AppColors.white },
}));
