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

// Downloads the files of messages. A download is identified by its URL and not by the message's `seq`, which is not
// unique: optimistic messages and the chats of other users can have the same one.

/** A folder for each user and chat: file names contain only the other person and the `seq`, which may occur twice. */
const folderOf = (entry: ChatMessageEntity) => `${imContext.tid}_${entry.conversationID}`;

const nameOf = ({ messageEntity }: ChatMessageEntity, type: string) =>
  ImFilePathUtil.getFileNameByMessageEntity(messageEntity, type);

/** Returns the path, or null if its file is gone: the system may have cleared the cache. */
const ifThere = async (path: string | null | undefined) =>
  path && (await files.size(path)) !== null ? path : null;

export const findDownloaded = async (url: string | null | undefined, { externalStorage = true } = {}) =>
  url ? ifThere(await VeskDownloadUtil.instance.localFilePath(url, { externalStorage })) : null;

/** Paths of the files that the IM SDK has downloaded for each message, by download method. */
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

/** A cover image for a video without a cover URL: the IM SDK's, or the first frame of the user's own file. */
export async function fetchVideoCover(entry: ChatMessageEntity) {
  if (entry.messageEntity.node instanceof VideoMessageNode)
    return fetchBySdk(entry, 'downloadVideoThumbnail', SaveTypePath.ServiceGroupFile, 'jpg');
  const { coverUrl, localPath } = mediaOf(entry.messageEntity);
  if (coverUrl || !localPath) return null;
  if (!firstFrames.has(entry)) firstFrames.set(entry, VeskUploaderUtil.getFileThumbnail(localPath));
  return ifThere(await firstFrames.get(entry));
}

/** A URL that the video player can open. */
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
  // On iOS the app's own file picker lists the files that were received in chats.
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
