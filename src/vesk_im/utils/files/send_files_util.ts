import { CustomMessageNode } from '@/easy_im/entity/message_node';
import { LogUtil } from '@/platform/log_util';
import { mediaTools } from '@/platform/media/media_tools';
import { files } from '@/platform/storage/files';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { UuidUtil } from '@/vesk_base/utils/uuid_util';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import {
  CusMsgImCustomEntity,
  CusMsgImFileEntity,
  CusMsgImImgEntity,
  CusMsgImVideoEntity,
} from '../../entity/chat/custom_message_entities';
import {
  type MessageSendingStatusEntity,
  MessageSendingType,
} from '../../entity/chat/message_sending_status_entity';
import { makeMessage } from '../../entity/chat/message_types';

/** Videos with more bytes are compressed before they are shown and sent. */
const LARGE_VIDEO = 20 * 1024 * 1024;

/** A message with a file from this phone. */
type FileMessage = CusMsgImImgEntity | CusMsgImVideoEntity | CusMsgImFileEntity;

export const isFileMessage = (content: unknown): content is FileMessage =>
  [CusMsgImImgEntity, CusMsgImVideoEntity, CusMsgImFileEntity].some(it => content instanceof it);

/** Called for each file: `onEcho` with the optimistic message, then `onFail` or `onSend`. `uuid` identifies it. */
export interface FileSender {
  onEcho(node: CustomMessageNode, uuid: string): void;
  onFail(uuid: string): void;
  onSend(node: CustomMessageNode, uuid: string): void;
}

const nodeOf = (content: object) => CustomMessageNode.of(JSON.stringify(content));

/** The number of picked files that have neither been sent nor failed yet. */
let pending = 0;

function countPending<T>(work: Promise<T>): Promise<T> {
  pending++;
  return work.finally(() => pending--);
}

/** Sends picked files: shows an optimistic message for each one, uploads the file, then sends its URL. */
export class SendFilesUtil {
  /** A file is being compressed or uploaded. */
  static get isBusy() {
    return pending > 0;
  }

  /**
   * Uploads all files at the same time, but sends their messages in the order in which they were picked, so that the
   * pages of a contract are not shuffled. Resolves when all have been sent or have failed.
   */
  static async sendImCustomMessage(picked: readonly MessageSendingStatusEntity[], sender: FileSender) {
    let last: Promise<unknown> = Promise.resolve();
    for (const it of picked) last = countPending(sendInTurn(it, sender, last));
    await last;
  }

  static uploadAndSend(echo: FileMessage, sender: FileSender): Promise<void> {
    return countPending(uploadAndSend(echo, sender));
  }
}

async function uploadAndSend(echo: FileMessage, sender: FileSender, turn?: Promise<unknown>) {
  const uuid = UuidUtil.getUUid();
  sender.onEcho(nodeOf(echo), uuid);
  const stored = await upload(echo, uuid).catch(error => LogUtil.e(error));
  if (!stored?.fileUrl) return sender.onFail(uuid);
  await turn;
  sender.onSend(nodeOf(stored), uuid);
}

async function sendInTurn(it: MessageSendingStatusEntity, sender: FileSender, turn: Promise<unknown>) {
  const echo = it.sendingType === MessageSendingType.VIDEO ? await prepareVideo(it) : echoOf(it);
  if (echo) await uploadAndSend(echo, sender, turn);
  await turn;
}

function echoOf({ sendingType, filePath: localUrl, ...known }: MessageSendingStatusEntity): FileMessage {
  return sendingType === MessageSendingType.IMAGE
    ? makeMessage('img_message', { ...known, localUrl })
    : makeMessage('file_message', { ...known, localUrl });
}

async function prepareVideo(picked: MessageSendingStatusEntity): Promise<FileMessage | null> {
  const path = picked.filePath ?? '';
  let hide = VeskLoading.show({ hintText: '获取视频中...' });
  try {
    const isLarge = ((await files.size(path)) ?? 0) > LARGE_VIDEO;
    // Compressing a long video may take minutes, and the chat does not show its message until then.
    const onLate = () => ToastUtil.show('视频较长，压缩完成后会自动发送', { duration: 4000 });
    hide = VeskLoading.show({ hintText: '视频压缩中...', onLate });
    const video = await (isLarge ? mediaTools.compressVideo(path) : mediaTools.readVideo(path));
    return makeMessage('video_message', {
      ...video,
      localUrl: VeskFileUtil.getAbsolutePath(video.path),
      // Videos that were recorded in a browser may not contain their duration, which is then infinite.
      videoDuration: Number.isFinite(video.duration)
        ? Math.max(Math.trunc(video.duration / 1000), 0)
        : (picked.duration ?? 0),
    });
  } catch (error) {
    LogUtil.v(error, { tag: 'VeskIM' });
    ToastUtil.showNegativeToast('视频异常');
    return null;
  } finally {
    hide();
  }
}

async function upload(echo: FileMessage, uuid: string) {
  const path = echo.localUrl ?? '';
  if (echo instanceof CusMsgImVideoEntity) {
    const { fileUrl, fileName, videoThumbnailUrl } = await VeskUploaderUtil.sendFileOfVideo(path, uuid);
    return CusMsgImCustomEntity.fromJson({ ...echo, fileUrl, fileName, thumbnailUrl: videoThumbnailUrl });
  }
  const store =
    echo instanceof CusMsgImImgEntity ? VeskUploaderUtil.sendFileOfImg : VeskUploaderUtil.sendFileOfFile;
  const { fileUrl, fileName } = await store(path, uuid);
  return Object.assign(echo, { fileUrl, fileName });
}
