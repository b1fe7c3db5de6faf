import { CommonConfigEntity } from '../../entity/app/common_config_entity';
import { HomeFrontConfigEntity } from '../../entity/home/home_front_config_entity';
import { BaseApi } from '../base_api';

export class CommonConfigApi extends BaseApi<CommonConfigEntity, { type: string }> {
  override apiMethod() {
    return 'common/open/config';
  }
  override onExtractResult(data: unknown) {
    return CommonConfigEntity.fromJson(data);
  }
}

export class FrontPageConfigApi extends BaseApi<HomeFrontConfigEntity> {
  override apiMethod() {
    return 'common/frontPageConfig';
  }
  override onExtractResult(data: unknown) {
    return HomeFrontConfigEntity.fromJson(data);
  }
}

export class UploadLogApi extends BaseApi<unknown, { braskId: string | null; dumpLog: string }> {
  override apiMethod() {
    return 'common/open/log';
  }
  override onExtractResult(data: unknown) {
    return data;
  }
}
