import { finishInBackground } from '@/platform/app/finish_in_background';
import { retryInForeground } from '@/platform/app/retry_in_foreground';
import { whileAwake } from '@/platform/device/keep_awake';
import { LogUtil } from '@/platform/log_util';
import { mediaTools } from '@/platform/media/media_tools';
import type { MediaInfo } from '@/platform/media/media_tools_types';
import { files } from '@/platform/storage/files';
import { convertToFormData } from '@/wexa_http/form_data';
import type { Response } from '@/wexa_http/response';
import { UploadFileInfo } from '@/wexa_http/upload_file_info';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import { GetOssUrlApi } from '../api/get_oss_url_api';
import { CustomMessageFileEntity, CustomMessageFileStatus } from '../entity/custom_message_file_entity';
import type { UploadFileOssEntity } from '../entity/upload_file_oss_entity';
import { ToastUtil } from '../utils/toast_util';
import { ImageCompressUtils } from './image_compress_utils';
import { VeskFileUtil } from './vesk_file_util';

export enum VeskFileUploadType {
  IMAGE = 'IMAGE',
  VIDEO = 'VIDEO',
  /** Uploaded as it is. Images and videos are compressed first. */
  NORMAL = 'NORMAL',
}

/**
 * Milliseconds after which upload credentials are renewed. They expire within minutes, which compressing a video or a
 * pause in the background may take.
 */
const CREDENTIALS_LIFETIME = 60_000;

const WEB_PAGE = /^\s*<(!doctype|html)/i;

interface Credentials {
  oss: UploadFileOssEntity;
  issuedAt: number;
}

const log = (text: string) => LogUtil.v(text, { tag: 'VeskUploaderUtil' });

/** Uploads users' files to the object storage, with credentials from the platform. */
export class VeskUploaderUtil {
  /** Uploads one file after the other. Returns a result for each path, in the same order, also for failed ones. */
  static async uploadFiles(
    paths: string[],
    uploadType: VeskFileUploadType,
    { uuid }: { uuid?: string } = {},
  ): Promise<CustomMessageFileEntity[]> {
    log(`上传文件类型为${uploadType}`);
    const entities: CustomMessageFileEntity[] = [];
    for (const path of paths) {
      const entity = new CustomMessageFileEntity(uuid);
      entities.push(entity);
      try {
        await finishInBackground(
          VeskUploaderUtil.upload(VeskFileUtil.getAbsolutePath(path), uploadType, entity),
        );
      } catch (error) {
        log(`上传失败 ${String(error)}`);
        ToastUtil.show('上传失败');
      }
    }
    return entities;
  }

  static sendFileOfImg = (path: string, uuid: string) =>
    VeskUploaderUtil.sendFile(path, VeskFileUploadType.IMAGE, uuid);

  static sendFileOfVideo = (path: string, uuid: string) =>
    VeskUploaderUtil.sendFile(path, VeskFileUploadType.VIDEO, uuid);

  static sendFileOfFile = (path: string, uuid: string) =>
    VeskUploaderUtil.sendFile(path, VeskFileUploadType.NORMAL, uuid);

  private static async sendFile(path: string, type: VeskFileUploadType, uuid: string) {
    const [entity] = await VeskUploaderUtil.uploadFiles([path], type, { uuid });
    return entity!;
  }

  /**
   * Uploads a file and fills `entity` with the result. Leaves `entity` unchanged if the file cannot be uploaded and a
   * toast has already told the user why. Throws after any other failure.
   */
  private static async upload(path: string, type: VeskFileUploadType, entity: CustomMessageFileEntity) {
    const oss = await VeskUploaderUtil.getUploadImgInfo();
    if (!oss) return log('获取oss配置失败');
    const credentials = { oss, issuedAt: Date.now() };
    log('oss配置信息');
    const fileName = VeskFileUtil.getFileNameOfPath(path);
    if (!fileName.includes('.')) return ToastUtil.show('请上传正确格式文件');

    let localPath = path;
    let videoThumbnailUrl: string | null = null;
    if (type === VeskFileUploadType.IMAGE) {
      log('图片文件压缩中...');
      localPath = await ImageCompressUtils.imageCompressAndGetFile(path);
      log('图片文件压缩完成');
    } else if (type === VeskFileUploadType.VIDEO) {
      videoThumbnailUrl = await VeskUploaderUtil.uploadThumbnail(path, credentials);
      log('视频文件压缩中...');
      localPath = (await VeskUploaderUtil.compressVideo(path))?.path ?? path;
      log('视频文件压缩完成');
    }
    const fileSize = await files.size(localPath);
    const fileUrl = await VeskUploaderUtil.store(localPath, fileName, credentials);
    log('上传成功');
    const fileStatus = CustomMessageFileStatus.success;
    Object.assign(entity, { fileStatus, fileUrl, fileName, fileSize, videoThumbnailUrl, localPath });
  }

  /** Returns null on failure, since a video can be sent without a thumbnail. */
  private static async uploadThumbnail(path: string, credentials: Credentials): Promise<string | null> {
    const thumbnail = await VeskUploaderUtil.getFileThumbnail(path);
    if (!thumbnail) return null;
    try {
      const url = await VeskUploaderUtil.store(thumbnail, thumbnail, credentials);
      log('上传视频首帧图到OSS服务器成功');
      return url;
    } catch (error) {
      log(`上传视频首帧图到OSS服务器失败 ${String(error)}`);
      return null;
    }
  }

  /** Returns the URL of the stored file. */
  private static async store(path: string, fileName: string, credentials: Credentials): Promise<string> {
    const name = VeskUploaderUtil.getUpLoadOssFileName(fileName);
    // Retries upload under the same name, so that no duplicate is stored.
    await retryInForeground(() => whileAwake(() => VeskUploaderUtil.send(path, name, credentials)));
    return credentials.oss.ossUrl + name;
  }

  private static async send(path: string, name: string, credentials: Credentials) {
    await VeskUploaderUtil.renew(credentials);
    const form = await VeskUploaderUtil.buildFormData(path, name, credentials.oss);
    const { statusCode, body } = await VeskUploaderUtil.uploadImgToAli(credentials.oss.host!, form);
    // A gateway may send its error page with status 200.
    if (statusCode !== 200 || WEB_PAGE.test(String(body)))
      throw new Error(`The storage did not accept the file (status ${statusCode})`);
  }

  private static async renew(credentials: Credentials) {
    if (Date.now() - credentials.issuedAt < CREDENTIALS_LIFETIME) return;
    const oss = await VeskUploaderUtil.getUploadImgInfo();
    if (!oss) throw new Error('The platform has not renewed the upload credentials');
    Object.assign(credentials, { oss, issuedAt: Date.now() });
  }

  static async getUploadImgInfo(): Promise<UploadFileOssEntity | null> {
    const { success, result, message } = await new GetOssUrlApi().start();
    if (!success) ToastUtil.showNegativeToast(message);
    return success ? result : null;
  }

  static buildFormData(path: string, name: string, oss: UploadFileOssEntity): Promise<FormData> {
    return convertToFormData({
      Filename: name,
      key: `${oss.dir}/${name}`,
      policy: oss.policy,
      OSSAccessKeyId: oss.accessid,
      success_action_status: '200',
      signature: oss.signature,
      // Must be the last field: the storage ignores those after the file.
      file: new UploadFileInfo(path, name),
    });
  }

  static uploadImgToAli(url: string, body: FormData): Promise<Response> {
    return WexaHttpConfig.client.request({
      method: 'POST',
      url,
      headers: { 'content-disposition': 'inline' },
      body,
      onSendProgress: share => log(`onSendProgress: ${(share * 100).toFixed(0)} %`),
    });
  }

  static async getFileThumbnail(path: string): Promise<string | null> {
    const target = `${files.temporary}/${Date.now()}${ImageCompressUtils.randomBit(10)}.jpg`;
    try {
      await mediaTools.takeFirstFrame(path, target);
      return target;
    } catch (error) {
      log(`获取缩略图失败 ${String(error)}`);
      return null;
    }
  }

  static async compressVideo(path: string): Promise<MediaInfo | null> {
    try {
      return await mediaTools.compressVideo(path);
    } catch (error) {
      log(`压缩文件失败 ${String(error)}`);
      return null;
    }
  }

  /** A unique name with the extension of `name`. */
  static getUpLoadOssFileName(name: string): string {
    return `${Date.now()}${ImageCompressUtils.randomBit(10)}.${name.slice(name.lastIndexOf('.') + 1)}`;
  }
}
