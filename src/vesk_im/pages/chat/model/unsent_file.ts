import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { CustomMessageNode } from '@/easy_im/entity/message_node';
import { device } from '@/platform/device/device';
import { files } from '@/platform/storage/files';
import { ImageCompressUtils } from '@/vesk_base/file/image_compress_utils';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';

import { CustomMessageUtil } from '../../../utils/custom_message_util';
import { isFileMessage } from '../../../utils/files/send_files_util';
import { mediaOf } from './message_media';

/**
 * Moves the file of an unsent message out of the cache, which the system may clear at any time: a photo taken in the
 * chat exists nowhere else. Resolves to whether the message has a new path.
 */
export async function keepUnsentFile(message: MessageEntity): Promise<boolean> {
  const content = CustomMessageUtil.getCustomMessage(CustomMessageUtil.read(message));
  const { localPath } = mediaOf(message);
  const isAtRisk = device.osType && localPath?.startsWith(`${files.temporary}/`);
  if (!isAtRisk || !isFileMessage(content) || content.fileUrl) return false;
  const folder = `${files.documents}/unsent/${Date.now()}${ImageCompressUtils.randomBit(10)}`;
  const localUrl = `${folder}/${VeskFileUtil.getFileNameOfPath(localPath)}`;
  await files.take(await files.addressOf(localPath!), localUrl);
  message.node = CustomMessageNode.of(JSON.stringify(Object.assign(content, { localUrl })));
  return true;
}
