import { LogUtil } from '@/platform/log_util';

import { imContext } from '../../im_context';
import { AppImClient } from '../../utils/im/app_im_client';

/** Each saved draft makes the lists of chats sort themselves anew, so not every key press saves one. */
const SAVE_PAUSE = 300;

/** Keeps what the user has typed and not sent with her conversation. */
export class ChatDraft {
  private readonly owner = imContext.tid;
  private unsaved: string | null = null;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly conversationID: string | null) {}

  read() {
    return AppImClient.instance.conversationCache.get(this.conversationID ?? '')?.draftText ?? '';
  }

  /** An empty text takes the draft away, and does so at once. */
  save(text: string) {
    this.unsaved = text;
    if (text) this.timer ??= setTimeout(() => this.flush(), SAVE_PAUSE);
    else this.flush();
  }

  flush() {
    const { conversationID, unsaved } = this;
    clearTimeout(this.timer);
    this.timer = undefined;
    this.unsaved = null;
    if (unsaved === null || !conversationID || imContext.tid !== this.owner) return;
    AppImClient.instance.conversationManager
      .setConversationDraft({ conversationID, draftText: unsaved || null })
      .catch(error => LogUtil.v(error, { tag: 'VeskIM' }));
  }
}
