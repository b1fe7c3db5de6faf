import type { Unsubscribe } from '@/platform/emitter';
import { keyboard } from '@/platform/input/keyboard';
import { pause } from '@/platform/pause';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { ChatMoreEntity } from '../../entity/chat/chat_more_entity';
import { imContext } from '../../im_context';
import { ChatFunctionNotifier } from '../../view_model/chat_function_notifier';
import { TextEditingController } from '../special_text/text_editing_controller';
import { ChatDraft } from './chat_draft';

const MAX_CHARACTERS = 2000;
/** Milliseconds that a text field needs to get the focus and its caret. */
const FOCUS_TIME = 200;

interface Options {
  /** The other user in a private chat, otherwise null. */
  userId: string | null;
  conversationID: string | null;
  needSaveDraft: () => boolean;
  onSendText: (text: string) => void;
  onScrollBottom: () => void;
}

/** The input of a chat: its text, its draft, the keyboard and the panels. */
export class ChatBottomBarUtil {
  readonly textController = new TextEditingController();
  readonly functionNotifier: ChatFunctionNotifier;

  private readonly draft: ChatDraft;
  private stopListening?: Unsubscribe;

  constructor(private readonly options: Options) {
    const { isServiceApp } = imContext;
    this.draft = new ChatDraft(options.conversationID);
    this.functionNotifier = new ChatFunctionNotifier(this.textController, options.onScrollBottom);
    this.functionNotifier.chatMoreEntityList = ChatMoreEntity.moreEntitys(
      isServiceApp,
      isServiceApp && !!options.userId,
    );
  }

  start() {
    const { textController, functionNotifier } = this;
    // Forget the keyboard's height: it is measured again in each chat.
    void SpUtil.putDouble('KEYBOARD_HEIGHT', 0);
    functionNotifier.savedKeyboardHeight = 0;
    this.stopListening = keyboard.listen(() => functionNotifier.didChangeMetrics());

    textController.text = this.draft.read();
    functionNotifier.updateSend();
    textController.addListener(() => {
      functionNotifier.updateSend();
      if (this.options.needSaveDraft()) this.draft.save(textController.text.slice(0, MAX_CHARACTERS));
    });
  }

  dispose() {
    this.draft.flush();
    this.stopListening?.();
    this.textController.dispose();
    this.functionNotifier.dispose();
  }

  sendText() {
    const { written: text } = this.textController;
    if (!text.trim()) return ToastUtil.show('消息内容不能为空');
    if (text.length > MAX_CHARACTERS) return ToastUtil.show('单条消息不能超过2000字符');
    this.options.onSendText(text);
    this.textController.clear();
  }

  /** Deletes like the backspace key: the user has tapped that key in the emoji panel. */
  manualDelete() {
    this.restoreCaret();
    this.textController.deleteBackward();
  }

  async insertText(text: string, openKeyboard: boolean) {
    const { baseOffset, extentOffset } = this.textController.lastSelection;
    if (openKeyboard) {
      this.openKeyboard();
      await pause(FOCUS_TIME);
      // On phones, the tap that has called this may have closed the keyboard again, like any tap outside the field.
      if (!this.textController.hasFocus) this.openKeyboard();
      // Restore the selection: the field has put its caret at the end when it got the focus.
      if (baseOffset >= 0) this.textController.select(baseOffset, extentOffset);
    }
    this.restoreCaret();
    this.textController.insert(text);
  }

  openKeyboard() {
    const { functionNotifier, textController } = this;
    if (functionNotifier.isVoice) return functionNotifier.changeTextOrVoice();
    if (functionNotifier.showEmoji) return;
    functionNotifier.onTextFiledTap();
    // On Android the field keeps the focus when the back key closes the keyboard, which opens only with a new focus.
    if (textController.hasFocus && !keyboard.height) textController.unfocus();
    textController.requestFocus();
  }

  closeKeyboard() {
    this.functionNotifier.closeBottom();
  }

  /** Restores the last caret position while the emoji panel is open, because the field has no focus then. */
  private restoreCaret() {
    const { textController, functionNotifier } = this;
    const { lastCursorOffset, showEmoji } = functionNotifier;
    if (showEmoji && textController.selection.baseOffset < 0 && lastCursorOffset >= 0)
      textController.select(Math.min(lastCursorOffset, textController.text.length));
  }
}
