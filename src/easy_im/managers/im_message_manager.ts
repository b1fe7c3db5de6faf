import { MessageEntity } from '../entity/message_entity';
import type { MessageNode } from '../entity/message_node';
import { sdk } from '../im_channel';

const PAGE_SIZE = 20;

/** With a `userID` the one-to-one chat with that user, otherwise the chat of the group `groupID`. */
interface ChatId {
  userID?: string | null;
  groupID?: string | null;
}

interface Download {
  msgID: string;
  path: string;
}

export class ImMessageManager {
  /**
   * Resolves with the new message's id as soon as the SDK has queued it. The result follows as the callback
   * `onMessageSendSucc` or `onMessageSendFail`.
   */
  sendMessage({ node, receiver = null, groupID = null }: SendArgs) {
    return sdk.invoke<string>('sendMessage', {
      node: JSON.stringify(node),
      receiver,
      groupID,
      ol: false,
      priority: 0,
      localCustomInt: null,
      localCustomStr: null,
      offlinePushInfo: null,
    });
  }

  /** One page of messages, newest first. With `lastMsgID` only messages older than that one. */
  async getHistoryMessageList({ userID, groupID, lastMsgID }: ChatId & { lastMsgID?: string | null }) {
    if (!userID && !groupID) return [];
    const page = await sdk.invoke('getHistoryMessageList', {
      ...(userID ? { userID } : { groupID }),
      count: PAGE_SIZE,
      lastMsgID: lastMsgID ?? null,
    });
    return MessageEntity.listFrom(page);
  }

  revokeMessage(args: { msgID: string }) {
    return sdk.invoke<void>('revokeMessage', args);
  }

  markMessageAsRead({ userID, groupID }: ChatId) {
    return sdk.invoke<void>('markMessageAsRead', userID ? { userID } : { groupID: groupID ?? null });
  }

  async findMessages(args: { msgIDList: string[] }) {
    return MessageEntity.listFrom(await sdk.invoke('findMessages', args));
  }

  deleteMessageFromLocalStorage(args: { msgID: string }) {
    return sdk.invoke<void>('deleteMessageFromLocalStorage', args);
  }

  /** Like the next two, resolves with the path of the downloaded file, or null when the message has none. */
  downloadSound(args: Download) {
    return sdk.invoke<string | null>('downloadSound', { ...args });
  }

  downloadVideo(args: Download) {
    return sdk.invoke<string | null>('downloadVideo', { ...args });
  }

  downloadVideoThumbnail(args: Download) {
    return sdk.invoke<string | null>('downloadVideoThumbnail', { ...args });
  }
}

interface SendArgs {
  node: MessageNode;
  receiver?: string | null;
  groupID?: string | null;
}
