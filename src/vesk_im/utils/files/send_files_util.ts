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

/** A film of more bytes is made smaller before it shows. */
const LARGE_VIDEO = 20 * 1024 * 1024;

/** A message that stands for a file of this device. */
type FileMessage = CusMsgImImgEntity | CusMsgImVideoEntity | CusMsgImFileEntity;

export const isFileMessage = (content: unknown): content is FileMessage =>
  [CusMsgImImgEntity, CusMsgImVideoEntity, CusMsgImFileEntity].some(it => content instanceof it);

/** Hears how each file fares, under an id of its own: first the echo, then one of the other two. */
export interface FileSender {
  onEcho(node: CustomMessageNode, uuid: string): void;
  onFail(uuid: string): void;
  onSend(node: CustomMessageNode, uuid: string): void;
}

const nodeOf = (content: object) => CustomMessageNode.of(JSON.stringify(content));

/** How many files have been chosen, and not been handed over yet. */
let underWay = 0;

function follow<T>(work: Promise<T>): Promise<T> {
  underWay++;
  return work.finally(() => underWay--);
}

/** Turns picked files into messages: shows each at once, stores it, and then has its address sent. */
export class SendFilesUtil {
  /** Something is on its way, or still being made smaller for it. */
  static get isBusy() {
    return underWay > 0;
  }

  /**
   * No upload waits for another, but the messages leave in the order of the choice: the pages of a contract would arrive
   * shuffled. Completes when all have been handed over or have failed.
   */
  static async sendImCustomMessage(picked: readonly MessageSendingStatusEntity[], sender: FileSender) {
    let last: Promise<unknown> = Promise.resolve();
    for (const it of picked) last = follow(sendInTurn(it, sender, last));
    await last;
  }

  static uploadAndSend(echo: FileMessage, sender: FileSender): Promise<void> {
    return follow(uploadAndSend(echo, sender));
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
    // A long film may take minutes, and until then nothing in the chat shows that it is coming.
    const onLate = () => ToastUtil.show('视频较长，压缩完成后会自动发送', { duration: 4000 });
    hide = VeskLoading.show({ hintText: '视频压缩中...', onLate });
    const film = await (isLarge ? mediaTools.compressVideo(path) : mediaTools.readVideo(path));
    return makeMessage('video_message', {
      ...film,
      localUrl: VeskFileUtil.getAbsolutePath(film.path),
      // What some browsers record does not name its own length.
      videoDuration: Number.isFinite(film.duration)
        ? Math.max(Math.trunc(film.duration / 1000), 0)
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
