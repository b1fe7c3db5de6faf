import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import type { ChatConversationEntity } from '../../../entity/chat/chat_conversation_entity';
import { VeskIMApplication } from '../../../vesk_im_application';

/** Debounce: milliseconds from the last key until the search. */
const PAUSE = 300;

/** Searches the staff's chats for a keyword. */
export class ConversationSearchViewModel extends ViewStateModel {
  list: ChatConversationEntity[] = [];
  /** The latest keyword. */
  searchKeyWord = '';

  private searches = 0;
  private timer?: ReturnType<typeof setTimeout>;

  /** Searches when the user has stopped typing. */
  searchSoon(keyword: string, options?: { showToast: boolean }) {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.search(keyword, options), PAUSE);
  }

  async search(keyword: string, { showToast = false } = {}) {
    const search = ++this.searches;
    this.searchKeyWord = keyword;
    if (!keyword) {
      if (showToast) ToastUtil.show('搜索内容不能为空');
      return this.show([]);
    }
    // Earlier results stay until the new ones have arrived.
    if (!this.list.length) this.setBusy();
    try {
      const rows = await VeskIMApplication.instance.searchConversationList(keyword);
      if (search === this.searches) this.show(rows);
    } catch (error) {
      this.logFailure('ConversationSearchViewModel search', error);
      if (search !== this.searches) return;
      this.list = [];
      this.setError('');
    }
  }

  private show(rows: ChatConversationEntity[]) {
    this.list = rows;
    if (rows.length) this.setIdle();
    else this.setEmpty();
  }

  override dispose() {
    clearTimeout(this.timer);
    super.dispose();
  }
}
