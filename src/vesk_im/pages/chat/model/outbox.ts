import { MessageStatusEnum as Status } from '@/easy_im/entity/message_entity';
import { appLife } from '@/platform/app/app_life';
import { takingTurns } from '@/platform/taking_turns';

import { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { keepUnsent, unsentIn } from '../../../utils/im/unsent_messages';
import { VeskIMApplication } from '../../../vesk_im_application';
import { PAGE_SIZE } from './chat_model';
import type { SendChatViewModel } from './send_chat_view_model';

/** Milliseconds; on a dead connection the messages must not fail one long after the other. */
const TURN_TIME = 10_000;

/** Milliseconds; a text that leaves sooner is not worth the storage. */
const STORAGE_PAUSE = 1000;

const timeOf = ({ messageEntity }: ChatMessageEntity) => messageEntity.timestamp ?? 0;

/**
 * What the user has said in one chat and no server has taken yet: texts and files on their way, and those that have
 * failed. It outlives the chat's page and the app, and ends with the user's session.
 */
class Outbox {
  /** Newest first. */
  entries: ChatMessageEntity[];
  /** Those that show the chat now, the uppermost last. */
  readonly pages: SendChatViewModel[] = [];
  /** Sends for which the SDK has named no id yet. An outcome may come before that, and waits here. */
  openSends = 0;
  earlyOutcomes: (() => void)[] = [];
  /** Texts that may leave at once, and are not stored yet. */
  private readonly fresh = new Set<ChatMessageEntity>();

  readonly isOfThisUser = VeskIMApplication.instance.watchUser();

  /** The platform numbers messages as they come, and on a phone's network requests overtake each other. */
  readonly inTurn = takingTurns(TURN_TIME);

  constructor(private readonly conversationID: string | null) {
    this.entries = unsentIn(conversationID).map(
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
    const timer = setTimeout(keep, STORAGE_PAUSE);
    // Timers stand still behind other apps, and the system may end this one there.
    const stopListening = appLife.listen(state => state === 'paused' && keep());
  }

  delete(entry: ChatMessageEntity) {
    if (!this.entries.includes(entry)) return;
    this.entries = this.entries.filter(it => it !== entry);
    this.save();
  }

  save() {
    // What ends after the log-out must not turn up at the next user's.
    if (!this.isOfThisUser()) return;
    const lasting = this.entries.filter(it => {
      const { status } = it.messageEntity;
      return status === Status.Sending ? it.isUploading || !this.fresh.has(it) : status === Status.SendFail;
    });
    keepUnsent(
      this.conversationID,
      lasting.map(it => it.messageEntity),
    );
  }

  /** Puts what `list` does not show yet among the messages of a page, by its time. Older entries wait for their page. */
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

/** The same for all pages of a chat. */
export function outboxOf(conversationID: string | null): Outbox {
  for (const [id, it] of outboxes) if (!it.isOfThisUser()) outboxes.delete(id);
  const outbox = outboxes.get(conversationID) ?? new Outbox(conversationID);
  outboxes.set(conversationID, outbox);
  return outbox;
}
