import { HttpMethod } from '@/wexa_http/options';

import { UploadFileOssEntity } from '../entity/upload_file_oss_entity';
import { VeskBase } from '../vesk_base';
import { VeskBaseApi } from './vesk_base_api';

/** Fetches short-lived credentials for uploading a file to the object storage. */
export class GetOssUrlApi extends VeskBaseApi<UploadFileOssEntity> {
  override readonly httpMethod = HttpMethod.get;
  override readonly entity = UploadFileOssEntity;

  override get apiUrl() {
    return VeskBase.servers.platformUrl;
  }

  override apiMethod() {
    return 'oss/policy/2?f0377145666827=1';
  }
}
