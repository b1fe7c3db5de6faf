import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { ImageMessageNode, SoundMessageNode, VideoMessageNode } from '@/easy_im/entity/message_node';

import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { TextUtils } from '@/vesk_base/utils/text_utils';
import { CusMsgImCustomEntity } from '../../../entity/chat/custom_message_entities';
import { CustomMessageUtil } from '../../../utils/custom_message_util';
import { UrlUtil } from '../../../utils/url_util';

/** The picture, video, voice or document of a message, whatever format it was sent in. */
export interface MessageMedia {
  /** Missing until the file is uploaded, and for files that only the IM SDK can download. */
  url?: string | null;
  coverUrl?: string | null;
  /**
   * The path from which the user has sent the file. Null for other users' messages: they must not refer to files here.
   */
  localPath?: string | null;
  name?: string | null;
  /** In bytes. */
  size?: number | null;
  width?: number | null;
  height?: number | null;
  seconds?: number | null;
}

export function mediaOf(message: MessageEntity): MessageMedia {
  const { url, coverUrl, localPath, name, ...rest } = claimsOf(message);
  return {
    ...rest,
    name: name && TextUtils.withoutBidiMarks(name),
    url: UrlUtil.webAddress(url),
    coverUrl: UrlUtil.webAddress(coverUrl),
    localPath: message.self && localPath ? VeskFileUtil.getAbsolutePath(localPath) : null,
  };
}

function claimsOf(message: MessageEntity): MessageMedia {
  const { node } = message;
  if (node instanceof ImageMessageNode) {
    const { url, width, height } = node.original ?? {};
    return { url, width, height };
  }
  if (node instanceof VideoMessageNode)
    return { seconds: node.duration, width: node.snapshotWidth, height: node.snapshotHeight };
  if (node instanceof SoundMessageNode) return { seconds: node.duration, localPath: node.path };
  // Reads the message as its own type first. That drops fields of other types, which may hold invalid values.
  const content = CustomMessageUtil.getCustomMessage(CustomMessageUtil.read(message));
  const it = CusMsgImCustomEntity.fromJson(content ?? {});
  return {
    url: it.fileUrl ?? it.soundUrl,
    coverUrl: it.thumbnailUrl,
    localPath: it.localUrl,
    name: it.fileName,
    size: it.fileSize,
    width: it.width,
    height: it.height,
    seconds: it.videoDuration ?? it.soundSceond,
  };
}
