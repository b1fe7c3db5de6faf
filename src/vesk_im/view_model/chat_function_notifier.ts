import { ChangeNotifier } from '@/platform/emitter';
import { keyboard } from '@/platform/input/keyboard';
import { LogUtil } from '@/platform/log_util';
import { w } from '@/platform/screen';
import { SpUtil } from '@/vesk_base/utils/sp_util';

import type { ChatMoreEntity } from '../entity/chat/chat_more_entity';
import type { TextEditingController } from '../widgets/special_text/text_editing_controller';

/** A keyboard is at least this high. Phones also report smaller heights, which are those of a system bar. */
const LEAST_KEYBOARD = 10;
/**
 * Milliseconds after which the keyboard counts as open, even if none has appeared: the user has a hardware keyboard.
 */
const KEYBOARD_TIME = 400;
const CLOSING_TIME = 350;

/**
 * Controls what the input bar of a chat shows below its text: keyboard, emoji panel or "more" panel. To avoid a jump, a
 * panel opens after the keyboard has closed, and closes after the keyboard has opened.
 */
export class ChatFunctionNotifier extends ChangeNotifier {
  /** The user holds a button to record a voice message, instead of typing. */
  isVoice = false;
  canSend = false;
  showEmoji = false;
  showMore = false;
  /** The user has tapped the text field while the panel was open. The panel closes when the keyboard has opened. */
  closeEmojiOnKeyboard = false;
  closeMoreOnKeyboard = false;
  emojiOpening = false;
  emojiToKeyboard = false;
  moreOpening = false;
  moreToKeyboard = false;
  keyboardHeight = 0;
  /** The keyboard's greatest height so far. */
  savedKeyboardHeight = 250;
  emojiPanelHeight = 0;
  morePanelHeight = 0;
  /** Whether the panel stays mounted while it is hidden, and so keeps its state. */
  keepEmojiMounted = true;
  keepMoreMounted = true;
  /** The last position of the caret, where emoji are inserted while the text field has no focus. */
  lastCursorOffset = -1;
  chatMoreEntityList: readonly ChatMoreEntity[] = [];

  private keyboardTimer?: ReturnType<typeof setTimeout>;
  private closingTimer?: ReturnType<typeof setTimeout>;

  constructor(
    readonly textController: TextEditingController,
    private readonly scrollToBottom: () => void,
  ) {
    super();
  }

  get emojiKeyboardDefaultHeight() {
    return w(266);
  }

  get moreKeyboardDefaultHeight() {
    return w(this.chatMoreEntityList.length > 4 ? 200 : 115);
  }

  update() {
    this.notifyListeners();
  }

  override dispose() {
    clearTimeout(this.keyboardTimer);
    clearTimeout(this.closingTimer);
    super.dispose();
  }

  changeTextOrVoice() {
    this.isVoice = !this.isVoice;
    if (this.isVoice) this.canSend = false;
    if (!this.closeBottom()) this.update();
    if (this.isVoice) return;
    this.scrollToBottom();
    this.textController.requestFocus();
    this.updateSend();
  }

  changeTextOrEmoji() {
    this.scrollToBottom();
    this.stopWaiting();
    this.isVoice = false;
    this.showMore = false;
    this.showEmoji = !this.showEmoji;
    if (!this.showEmoji) {
      this.emojiToKeyboard = true;
      return this.callKeyboard();
    }
    this.emojiOpening = true;
    this.emojiPanelHeight = this.emojiKeyboardDefaultHeight;
    this.keepMoreMounted = false;
    this.keepEmojiMounted = true;
    this.lastCursorOffset = this.textController.lastSelection.baseOffset;
    this.openPanel();
  }

  changeMore() {
    this.stopWaiting();
    this.isVoice = false;
    this.showEmoji = false;
    this.showMore = !this.showMore;
    if (!this.showMore) {
      this.scrollToBottom();
      this.moreToKeyboard = true;
      return this.callKeyboard();
    }
    this.moreOpening = true;
    this.morePanelHeight = this.moreKeyboardDefaultHeight;
    this.keepEmojiMounted = false;
    this.keepMoreMounted = true;
    this.openPanel();
  }

  /** Closes the keyboard and the panels. Returns whether one of them was open. */
  closeBottom(): boolean {
    this.foldPanels();
    this.stopWaiting();
    if (this.textController.hasFocus && this.keyboardHeight > 0) {
      this.textController.unfocus();
      keyboard.dismiss();
      return true;
    }
    if (!this.showEmoji && !this.showMore) return false;
    this.update();
    clearTimeout(this.closingTimer);
    this.closingTimer = setTimeout(() => {
      this.showEmoji = false;
      this.showMore = false;
      this.update();
    }, CLOSING_TIME);
    return true;
  }

  updateSend() {
    const canSend = this.textController.text.trim() !== '';
    if (canSend === this.canSend) return;
    this.canSend = canSend;
    this.update();
  }

  onTextFiledTap() {
    this.scrollToBottom();
    this.stopWaiting();
    this.closeEmojiOnKeyboard = this.showEmoji;
    this.closeMoreOnKeyboard = this.showMore;
    if (this.showEmoji || this.showMore) this.expectKeyboard();
  }

  /** Called when the keyboard has opened or closed: on iOS before its animation, on Android after it. */
  didChangeMetrics() {
    const height = keyboard.height < LEAST_KEYBOARD ? 0 : keyboard.height;
    LogUtil.v(
      `键盘高度${height}，存储的键盘高度${this.savedKeyboardHeight}，当前键盘高度${this.keyboardHeight}`,
    );
    this.keyboardHeight = height;
    if (height > 0) {
      this.onKeyboardShown();
      this.saveKeyboardHeight(height);
    } else {
      this.emojiOpening = false;
      this.moreOpening = false;
      this.closeTappedPanels();
    }
    if (!this.emojiOpening && !this.emojiToKeyboard && !this.moreOpening && !this.moreToKeyboard)
      this.update();
  }

  private onKeyboardShown() {
    clearTimeout(this.keyboardTimer);
    this.closeTappedPanels();
    if (!this.emojiToKeyboard && !this.moreToKeyboard) return;
    this.foldPanels();
    this.emojiToKeyboard = false;
    this.moreToKeyboard = false;
  }

  /** Does not ask whether the text field has the focus: iOS reports the keyboard before the focus. */
  private closeTappedPanels() {
    if (this.closeEmojiOnKeyboard) this.showEmoji = false;
    if (this.closeMoreOnKeyboard) this.showMore = false;
    this.closeEmojiOnKeyboard = false;
    this.closeMoreOnKeyboard = false;
  }

  private saveKeyboardHeight(height: number) {
    if (height <= this.savedKeyboardHeight) return;
    this.savedKeyboardHeight = height;
    void SpUtil.putDouble('KEYBOARD_HEIGHT', height);
    LogUtil.v('键盘高度写入本地');
  }

  private openPanel() {
    clearTimeout(this.closingTimer);
    // The last panel may still be waiting for the keyboard. Its timer would then close the new panel.
    clearTimeout(this.keyboardTimer);
    if (this.textController.hasFocus) {
      this.textController.unfocus();
      if (this.keyboardHeight > 0) return;
    }
    this.update();
  }

  private callKeyboard() {
    this.textController.requestFocus();
    this.expectKeyboard();
  }

  private expectKeyboard() {
    clearTimeout(this.keyboardTimer);
    if (this.keyboardHeight > 0) return;
    this.keyboardTimer = setTimeout(() => {
      this.onKeyboardShown();
      this.update();
    }, KEYBOARD_TIME);
  }

  private foldPanels() {
    this.emojiPanelHeight = 0;
    this.morePanelHeight = 0;
    this.keepEmojiMounted = true;
    this.keepMoreMounted = true;
  }

  private stopWaiting() {
    this.closeEmojiOnKeyboard = false;
    this.closeMoreOnKeyboard = false;
    this.emojiOpening = false;
    this.emojiToKeyboard = false;
    this.moreOpening = false;
    this.moreToKeyboard = false;
  }
}
