/*
 * Groups requests for general app needs: configuration chosen by a `type`, the front page's
 * configuration, and the upload of a log.
 */
import { CommonConfigEntity } from '../../entity/app/common_config_entity';
import { HomeFrontConfigEntity } from '../../entity/home/home_front_config_entity';
import { BaseApi } from '../base_api';

export class CommonConfigApi extends BaseApi<CommonConfigEntity, { type: string }> {
  override readonly entity = CommonConfigEntity;
  override apiMethod() {
    return 'common/open/config';
  }
}

export class FrontPageConfigApi extends BaseApi<HomeFrontConfigEntity> {
  override readonly entity = HomeFrontConfigEntity;
  override apiMethod() {
    return 'common/frontPageConfig';
  }
}

/**
 * Names no entity and leaves the reply `unknown`, so callers have no typed data to read.
 */
export class UploadLogApi extends BaseApi<unknown, { braskId: string | null; dumpLog: string }> {
  override apiMethod() {
    return 'common/open/log';
  }
}
