import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { AppImClient } from '../../../utils/im/app_im_client';
import type { ChatArg } from '../routes';
import { type ChatModel, PAGE_SIZE } from './chat_model';
import { serviceToMessage } from './stored_message';

const isFirst = (message: MessageEntity | null) => message?.seq === 1;

/** Loads a chat backwards: first from the IM SDK, and for groups then from the platform's server. */
export class ChatHistory {
  /** True once the IM SDK has no older messages. */
  private imHistoryEnd = false;
  /** The oldest message that a server knows. The list may end with one that exists only on this phone. */
  private oldest: MessageEntity | null = null;
  private readonly known = new Set<string | null>();

  constructor(
    private readonly arg: ChatArg,
    private readonly chatModel: ChatModel,
  ) {}

  /** Returns the next older messages, newest first. After an error, the next call loads the same page. */
  async nextPage({ asksSdk }: { asksSdk: boolean }): Promise<MessageEntity[]> {
    const { userID, groupID } = this.arg;
    if (isFirst(this.oldest)) return end();

    const { messageManager } = AppImClient.instance;
    const isOfSdk = asksSdk && !this.imHistoryEnd;
    const recent = isOfSdk
      ? this.withoutKnown(
          await messageManager.getHistoryMessageList({ userID, groupID, lastMsgID: this.oldest?.msgID }),
        )
      : [];
    const isFull = recent.length === PAGE_SIZE;
    const last = recent.at(-1) ?? this.oldest;
    const stored = groupID && !isFull && !isFirst(last) ? await this.storedBefore(groupID, last) : [];

    if (isOfSdk) this.imHistoryEnd = !isFull;
    const page = [
      ...recent,
      ...stored.filter(it => !it.msgID || !recent.some(({ msgID }) => msgID === it.msgID)),
    ];
    this.oldest = page.at(-1) ?? this.oldest;
    for (const { msgID } of page) if (msgID) this.known.add(msgID);
    return page;
  }

  private async storedBefore(groupId: string, last: MessageEntity | null) {
    const entTime = last?.timestamp ? last.timestamp * 1000 : null;
    const { success, result } = await this.chatModel.getHistoryMsgs({
      groupId,
      req: last?.seq ?? null,
      entTime,
    });
    if (!success) throw new Error('加载历史消息失败');
    const rows = result ?? [];
    return !rows.length && this.oldest ? end() : this.withoutKnown(rows.map(serviceToMessage));
  }

  private withoutKnown(messages: MessageEntity[]) {
    return messages.filter(it => !this.known.has(it.msgID));
  }
}

function end(): MessageEntity[] {
  ToastUtil.show('以下为全部历史消息~');
  return [];
}
