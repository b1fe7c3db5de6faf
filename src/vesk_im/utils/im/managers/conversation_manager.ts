/*
 * Loads conversations from the SDK, receives its reports about them and keeps the latest state of
 * each in a cache. Loads and reports both write through `keep`, and a full load is merged with
 * reports that arrive while it runs. Reports then become events, split by whether the chat already
 * has a row in the current list. Progress of the SDK's synchronization is passed on as events as
 * well.
 */
import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { ImClient } from '@/easy_im/im_client';
import type { ImConversationListener } from '@/easy_im/listeners';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import {
  ConversationListChangedEvent,
  NewConversationEvent,
  SyncServerEvent,
  SyncStatus,
} from '../../../event/conversation_event';
import { ImErrorUtil } from '../../error_util';
import { chats } from '../chats';

const sdk = () => ImClient.instance.conversationManager;

export class ConversationManager implements ImConversationListener {
  /**
   * The map belongs to `AppImClient`, which exposes it too, so it is emptied and refilled but not
   * replaced.
   */
  constructor(private readonly cache: Map<string, ConversationEntity>) {}

  addListener() {
    ImClient.instance.addConversationListener(this);
  }

  removeListener() {
    ImClient.instance.removeConversationListener(this);
  }

  /** Loads all pages of the list. */
  async getConversationList(): Promise<ConversationEntity[]> {
    // A copy of the map with the same objects, so a later comparison by identity shows which
    // entries have been replaced during the load.
    const before = new Map(this.cache);
    const all: ConversationEntity[] = [];
    let nextSeq = 0;
    let isFinished = false;
    while (!isFinished) {
      const page = await sdk().getConversationList({ nextSeq });
      all.push(...(page.conversationList ?? []));
      nextSeq = page.nextSeq ?? 0;
      // An answer that does not say whether it is the last page ends the loop, which could
      // otherwise request pages forever.
      isFinished = page.finished ?? true;
    }
    // Conversations that the SDK has reported during the load are newer than the loaded pages.
    const newest = all.map(it => {
      const id = it.conversationID ?? '';
      const known = this.cache.get(id);
      // Suppose the cache holds A1 and the page brings A2. If A1 is still cached, A2 wins; if a
      // report has stored A3 meanwhile, A3 wins.
      return known && known !== before.get(id) ? known : it;
    });
    // Only after the last page, so a load that fails halfway leaves the cache as it was.
    this.cache.clear();
    this.keep(newest);
    return newest;
  }

  /**
   * Null stands both for a conversation that was not found and for a failed request, whose error
   * has been handled here.
   */
  async getConversation({ groupID }: { groupID: string }): Promise<ConversationEntity | null> {
    try {
      const conversation = await sdk().getConversation({ groupID });
      if (conversation) this.keep([conversation]);
      return conversation;
    } catch (error) {
      ImErrorUtil.handleImException(error);
      return null;
    }
  }

  deleteConversation(args: { groupID: string }) {
    return sdk().deleteConversation(args);
  }

  setConversationDraft(args: { conversationID: string; draftText: string | null }) {
    return sdk().setConversationDraft(args);
  }

  onSyncServerStart() {
    reportSync(SyncStatus.begun, '开始');
  }

  onSyncServerFinish() {
    reportSync(SyncStatus.ended, '完成');
  }

  onSyncServerFailed() {
    reportSync(SyncStatus.failed, '失败');
  }

  /**
   * Stored before the event is fired, so its listeners find the new state in the cache.
   */
  onNewConversation(conversations: ConversationEntity[]) {
    this.keep(conversations);
    VeskApplication.eventBus.fire(new NewConversationEvent(conversations));
  }

  /**
   * Sorts a batch by whether the list has a row for each conversation. Known ones are reported as
   * changed and the others as new, so one batch can lead to both events.
   */
  onConversationChanged(conversations: ConversationEntity[]) {
    const added: ConversationEntity[] = [];
    const changed: ConversationEntity[] = [];
    for (const conversation of conversations) {
      this.keep([conversation]);
      const rows = chats.current?.conversationList;
      if (!rows) {
        VeskApplication.eventBus.fire(new NewConversationEvent(conversations));
        continue;
      }
      const { groupID, userID } = conversation;
      // An id must be non-empty to match. Otherwise a row without a group and a private
      // conversation would match because both group ids are null.
      const row = rows.find(
        it => (it.imGroupId && it.imGroupId === groupID) || (it.userId && it.userId === userID),
      );
      // The row is updated before the events are fired, so their listeners see the new
      // conversation in it.
      if (row) row.conversation = conversation;
      (row ? changed : added).push(conversation);
    }
    if (changed.length) VeskApplication.eventBus.fire(new ConversationListChangedEvent(changed));
    if (added.length) VeskApplication.eventBus.fire(new NewConversationEvent(added));
  }

  /**
   * A later entry with the same id replaces the earlier one. Conversations without an id share the
   * empty key.
   */
  private keep(conversations: ConversationEntity[]) {
    for (const it of conversations) this.cache.set(it.conversationID ?? '', it);
  }
}

function reportSync(status: SyncStatus, word: string) {
  VeskApplication.eventBus.fire(new SyncServerEvent(status));
  LogUtil.v(`AppImClient IM SDK 同步服务${word}`, { tag: 'VeskIM' });
}
