import { SoundMessageNode, VideoMessageNode } from '@/easy_im/entity/message_node';
import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { files } from '@/platform/storage/files';
import { LocalFileEntity } from '@/vesk_base/entity/local_file_entity';
import { VeskDownloadUtil } from '@/vesk_base/file/vesk_download_util';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { DateUtil } from '@/vesk_base/utils/date_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import type { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { imContext } from '../../../im_context';
import { FileManagerUtil, SaveTypePath } from '../../../utils/files/file_manager_util';
import { ImFilePathUtil } from '../../../utils/files/im_file_path_util';
import { AppImClient } from '../../../utils/im/app_im_client';
import { mediaOf } from './message_media';

// Brings the files of messages onto this device. A download goes by its address, which unlike the number of a
// message is shared with no echo and with no other user's chat.

/** Two users of one phone may both have a seventh message from the same person. */
const folderOf = (entry: ChatMessageEntity) => `${imContext.tid}_${entry.conversationID}`;

const nameOf = ({ messageEntity }: ChatMessageEntity, type: string) =>
  ImFilePathUtil.getFileNameByMessageEntity(messageEntity, type);

/** Cleaning the cache takes files away behind everybody's back. */
const ifThere = async (path: string | null | undefined) =>
  path && (await files.size(path)) !== null ? path : null;

export const findDownloaded = async (url: string | null | undefined, { externalStorage = true } = {}) =>
  url ? ifThere(await VeskDownloadUtil.instance.localFilePath(url, { externalStorage })) : null;

/** What the SDK has fetched for a row, by the kind of file. */
const fetched = new WeakMap<ChatMessageEntity, Record<string, string | null>>();

type SdkDownload = 'downloadSound' | 'downloadVideo' | 'downloadVideoThumbnail';

async function fetchBySdk(entry: ChatMessageEntity, method: SdkDownload, folder: SaveTypePath, type: string) {
  try {
    const known = await ifThere(fetched.get(entry)?.[method]);
    if (known) return known;
    const target = await FileManagerUtil.getSavePath(folder, nameOf(entry, type), {
      groupId: folderOf(entry),
    });
    const { msgID } = entry.messageEntity;
    if (!target || !msgID) return null;
    const path = await AppImClient.instance.messageManager[method]({ msgID, path: target });
    fetched.set(entry, { ...fetched.get(entry), [method]: path });
    return path;
  } catch (error) {
    LogUtil.v(error, { tag: 'VeskIM' });
    return null;
  }
}

const firstFrames = new WeakMap<ChatMessageEntity, Promise<string | null>>();

/** Answers a file for a film whose message names no cover: one of the SDK's, or the user's own on its way. */
export async function fetchVideoCover(entry: ChatMessageEntity) {
  if (entry.messageEntity.node instanceof VideoMessageNode)
    return fetchBySdk(entry, 'downloadVideoThumbnail', SaveTypePath.ServiceGroupFile, 'jpg');
  const { coverUrl, localPath } = mediaOf(entry.messageEntity);
  if (coverUrl || !localPath) return null;
  if (!firstFrames.has(entry)) firstFrames.set(entry, VeskUploaderUtil.getFileThumbnail(localPath));
  return ifThere(await firstFrames.get(entry));
}

/** Answers an address for the player. */
export async function fetchVideo(entry: ChatMessageEntity) {
  if (!(entry.messageEntity.node instanceof VideoMessageNode)) return mediaOf(entry.messageEntity).url;
  const path = await fetchBySdk(entry, 'downloadVideo', SaveTypePath.ServiceGroupFile, 'mp4');
  return path && files.addressOf(path);
}

export async function fetchVoice(entry: ChatMessageEntity): Promise<string | null> {
  const { url, localPath } = mediaOf(entry.messageEntity);
  const known = (await ifThere(localPath)) ?? (await findDownloaded(url, { externalStorage: false }));
  if (known) return known;
  if (entry.messageEntity.node instanceof SoundMessageNode)
    return fetchBySdk(entry, 'downloadSound', SaveTypePath.ServiceGroupSound, 'wav');
  if (!url) return null;
  return VeskDownloadUtil.instance.download(url, url, {
    dirName: SaveTypePath.ServiceGroupSound,
    externalStorage: false,
    fileName: nameOf(entry, 'wav'),
    groupId: folderOf(entry),
  });
}

export async function fetchDocument(entry: ChatMessageEntity): Promise<string | null> {
  const { url, localPath, name, size } = mediaOf(entry.messageEntity);
  const downloaded = await findDownloaded(url);
  if (downloaded) return downloaded;
  if (localPath && size != null && (await files.size(localPath)) === size) return localPath;
  const path =
    url &&
    (await VeskDownloadUtil.instance.download(url, url, {
      dirName: SaveTypePath.ServiceGroupFile,
      fileName: nameOf(entry, name ?? ''),
      groupId: folderOf(entry),
    }));
  if (!path) {
    ToastUtil.show('打开文件失败,请重试~');
    return null;
  }
  // An iPhone offers what has come by chat when the user wants to send a file.
  if (device.osType === 'ios')
    await VeskFileUtil.storeLocFileEntity(
      LocalFileEntity.fromJson({
        fileName: name ?? '',
        fileType: ImFilePathUtil.getFileType(name ?? ''),
        fileCreTime: DateUtil.formatDateMs((entry.messageEntity.timestamp ?? 0) * 1000),
        fileLocPath: path,
        size,
      }),
    );
  return path;
}
