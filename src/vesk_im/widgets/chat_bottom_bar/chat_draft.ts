import { LogUtil } from '@/platform/log_util';

import { imContext } from '../../im_context';
import { AppImClient } from '../../utils/im/app_im_client';

/** Throttles saving: after each saved draft, the lists of chats are sorted again. */
const SAVE_PAUSE = 300;

/** Saves text that has not been sent as the draft of its conversation. */
export class ChatDraft {
  private readonly owner = imContext.tid;
  private unsaved: string | null = null;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly conversationID: string | null) {}

  read() {
    return AppImClient.instance.conversationCache.get(this.conversationID ?? '')?.draftText ?? '';
  }

  /** An empty text deletes the draft immediately. */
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
