import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { AppImClient } from '../../../utils/im/app_im_client';
import type { ChatArg } from '../routes';
import { type ChatModel, PAGE_SIZE } from './chat_model';
import { serviceToMessage } from './stored_message';

const isFirst = (message: MessageEntity | null) => message?.seq === 1;

/** Reads a chat backwards: what the message service has, and of a group then what the platform has stored. */
export class ChatHistory {
  /** The message service has nothing older. */
  private imHistoryEnd = false;
  /** Not the end of the list: what the app has put in itself has an id and a number that no server knows. */
  private oldest: MessageEntity | null = null;
  private readonly known = new Set<string | null>();

  constructor(
    private readonly arg: ChatArg,
    private readonly chatModel: ChatModel,
  ) {}

  /** Newest first. After a failure the same page can be asked for again. */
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
