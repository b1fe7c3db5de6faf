import { MessageStatusEnum as Status } from '@/easy_im/entity/message_entity';
import { appLife } from '@/platform/app/app_life';
import { oneAtATime } from '@/platform/one_at_a_time';

import { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { storeUnsent, loadUnsent } from '../../../utils/im/unsent_messages';
import { VeskIMApplication } from '../../../vesk_im_application';
import { PAGE_SIZE } from './chat_model';
import type { SendChatViewModel } from './send_chat_view_model';

/** Milliseconds after which a message no longer waits for earlier ones, whose requests may take long to fail. */
const TURN_TIMEOUT = 10_000;

/** Milliseconds before an unsent text is stored on the device: most texts are sent sooner. */
const STORAGE_DELAY = 1000;

const timeOf = ({ messageEntity }: ChatMessageEntity) => messageEntity.timestamp ?? 0;

/**
 * The unsent messages of one chat: those that are being uploaded or sent, and those that have failed. They survive
 * closing the chat and restarting the app, but not a logout.
 */
class Outbox {
  /** Newest first. */
  entries: ChatMessageEntity[];
  /** The open pages of this chat, the topmost last. */
  readonly pages: SendChatViewModel[] = [];
  /** Number of messages that wait for an id from the SDK. Meanwhile, events about unknown ids go to `earlyOutcomes`. */
  openSends = 0;
  earlyOutcomes: (() => void)[] = [];
  /** Messages younger than `STORAGE_DELAY`, which are not stored yet. */
  private readonly fresh = new Set<ChatMessageEntity>();

  readonly isOfThisUser = VeskIMApplication.instance.watchUser();

  /** Saves one message at a time: the server numbers them on arrival, and parallel requests may overtake each other. */
  readonly inTurn = oneAtATime(TURN_TIMEOUT);

  constructor(private readonly conversationID: string | null) {
    this.entries = loadUnsent(conversationID).map(
      it => new ChatMessageEntity({ uuid: it.msgID, messageEntity: it }),
    );
  }

  add(entry: ChatMessageEntity) {
    if (!this.entries.includes(entry)) this.entries = [entry, ...this.entries];
    this.fresh.add(entry);
    this.save();
    const keep = () => {
      clearTimeout(timer);
      stopListening();
      this.fresh.delete(entry);
      if (this.entries.includes(entry)) this.save();
    };
    const timer = setTimeout(keep, STORAGE_DELAY);
    // In the background timers stop, and the system may kill the app.
    const stopListening = appLife.listen(state => state === 'paused' && keep());
  }

  delete(entry: ChatMessageEntity) {
    if (!this.entries.includes(entry)) return;
    this.entries = this.entries.filter(it => it !== entry);
    this.save();
  }

  save() {
    // A send that ends after a logout must not store its message for the next user.
    if (!this.isOfThisUser()) return;
    const lasting = this.entries.filter(it => {
      const { status } = it.messageEntity;
      return status === Status.Sending ? it.isUploading || !this.fresh.has(it) : status === Status.SendFail;
    });
    storeUnsent(
      this.conversationID,
      lasting.map(it => it.messageEntity),
    );
  }

  /**
   * Adds the unsent messages to a page of the history, sorted by time, unless `list` already contains them. Those older
   * than the page are added to a later one.
   */
  joinPage(page: ChatMessageEntity[], list: readonly ChatMessageEntity[]) {
    const waiting = this.entries.filter(it => !list.includes(it));
    const joined = page.flatMap(it => {
      const next = waiting.findIndex(own => timeOf(own) < timeOf(it));
      return [...waiting.splice(0, next < 0 ? waiting.length : next), it];
    });
    return page.length < PAGE_SIZE ? [...joined, ...waiting] : joined;
  }
}

const outboxes = new Map<string | null, Outbox>();

/** All open pages of a chat share one outbox. */
export function outboxOf(conversationID: string | null): Outbox {
  for (const [id, it] of outboxes) if (!it.isOfThisUser()) outboxes.delete(id);
  const outbox = outboxes.get(conversationID) ?? new Outbox(conversationID);
  outboxes.set(conversationID, outbox);
  return outbox;
}
