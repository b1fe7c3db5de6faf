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

const MOST_CHARACTERS = 2000;
/** Milliseconds in which a field takes the focus and gets its caret. */
const FOCUS_TIME = 200;

interface Options {
  /** The other person, in a chat of two. */
  userId: string | null;
  conversationID: string | null;
  needSaveDraft: () => boolean;
  onSendText: (text: string) => void;
  onScrollBottom: () => void;
}

/** The input of one chat: its text, its draft, and the keyboard and the panels below it. */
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
    // Each chat learns the height of its keyboard anew.
    void SpUtil.putDouble('KEYBOARD_HEIGHT', 0);
    functionNotifier.savedKeyboardHeight = 0;
    this.stopListening = keyboard.listen(() => functionNotifier.didChangeMetrics());

    textController.text = this.draft.read();
    functionNotifier.updateSend();
    textController.addListener(() => {
      functionNotifier.updateSend();
      if (this.options.needSaveDraft()) this.draft.save(textController.text.slice(0, MOST_CHARACTERS));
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
    if (text.length > MOST_CHARACTERS) return ToastUtil.show('单条消息不能超过2000字符');
    this.options.onSendText(text);
    this.textController.clear();
  }

  /** What the backspace key does, for when the emoji stand in the keyboard's place. */
  manualDelete() {
    this.recallCaret();
    this.textController.deleteBackward();
  }

  async insertText(text: string, openKeyboard: boolean) {
    const { baseOffset, extentOffset } = this.textController.lastSelection;
    if (openKeyboard) {
      this.openKeyboard();
      await pause(FOCUS_TIME);
      // On phones the tap that led here has then closed the keyboard, as a tap beside the field does.
      if (!this.textController.hasFocus) this.openKeyboard();
      // A field that gets the focus again has its caret at the end.
      if (baseOffset >= 0) this.textController.select(baseOffset, extentOffset);
    }
    this.recallCaret();
    this.textController.insert(text);
  }

  openKeyboard() {
    const { functionNotifier, textController } = this;
    if (functionNotifier.isVoice) return functionNotifier.changeTextOrVoice();
    if (functionNotifier.showEmoji) return;
    functionNotifier.onTextFiledTap();
    if (!textController.hasFocus) textController.requestFocus();
  }

  closeKeyboard() {
    this.functionNotifier.closeBottom();
  }

  /** The field has lost its caret to the emoji, which go on from where it stood. */
  private recallCaret() {
    const { textController, functionNotifier } = this;
    const { lastCursorOffset, showEmoji } = functionNotifier;
    if (showEmoji && textController.selection.baseOffset < 0 && lastCursorOffset >= 0)
      textController.select(Math.min(lastCursorOffset, textController.text.length));
  }
}
