import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { TextUtils } from '@/vesk_base/utils/text_utils';

import { ConversationUtil } from '../conversation_util';
import { CustomMessageUtil } from '../custom_message_util';

/** The names under which files from chats are saved on the phone. */
export class ImFilePathUtil {
  /** The extension, or the whole name if it has none. */
  static getFileType(name: string | null): string {
    const point = name?.lastIndexOf('.') ?? -1;
    return point < 0 ? (name ?? '') : name!.slice(point + 1).toLowerCase();
  }

  static getFileName(name: string | null): string {
    const point = name?.lastIndexOf('.') ?? -1;
    return point < 0 ? (name ?? '') : name!.slice(0, point);
  }

  /** The name of a document without its extension. Null for other messages. */
  static getFileNameOfMessage(message: MessageEntity): string | null {
    const name = CustomMessageUtil.readAs(message, 'file_message')?.fileName;
    return name == null ? null : ImFilePathUtil.getFileName(name);
  }

  /**
   * The name for saving a message's file, with the extension of `name`. Drops folders: other users choose both names.
   */
  static getFileNameByMessageEntity(message: MessageEntity | null, name: string | null): string {
    if (!message) return '';
    const { userID, groupID, seq } = message;
    const base =
      lastSegment(ImFilePathUtil.getFileNameOfMessage(message)) ||
      lastSegment(ConversationUtil.getConversationIdByUserIdOrGroupId(userID, groupID));
    return `${base}_${seq}.${lastSegment(ImFilePathUtil.getFileType(name))}`;
  }
}

function lastSegment(path: string | null): string {
  const name = TextUtils.withoutBidiMarks(path ?? '')
    .replace(/\p{Cc}/gu, '')
    .split(/[/\\]/)
    .at(-1)!;
  return name === '.' || name === '..' ? '' : name;
}
