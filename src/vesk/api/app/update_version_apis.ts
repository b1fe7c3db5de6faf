import { device } from '@/platform/device/device';
import { HttpMethod } from '@/wexa_http/options';

import { Global } from '../../config/global';
import { ServerUrl } from '../../config/server_url';
import { settings } from '../../config/settings';
import { IosStoreVersionReqEntity, UpdateVersionReqEntity } from '../../entity/app/update_version_entities';
import { BaseApi } from '../base_api';

/** The server's numbers for the apps and their systems. */
const CUSTOMER_APP = 2;
const IOS = 1;
const ANDROID = 2;

export class GetVersionApi extends BaseApi<
  UpdateVersionReqEntity,
  { systemType: number; appType: number; published: number; userId: number | null }
> {
  override get apiUrl() {
    return ServerUrl.instance.platformUrl;
  }
  override apiMethod() {
    return 'app_versions/checkNewVersion';
  }
  override onExtractResult(data: unknown) {
    return UpdateVersionReqEntity.fromJson(data);
  }

  static params = () => ({
    systemType: CUSTOMER_APP,
    appType: device.osType === 'ios' ? IOS : ANDROID,
    published: 1,
    userId: Global.getUserId(),
  });
}

/** Asks the App Store, whose reply has no envelope. */
export class IosStoreVersionApi extends BaseApi<IosStoreVersionReqEntity[]> {
  override readonly httpMethod = HttpMethod.get;
  override get apiUrl() {
    return settings.appStoreLookupUrl;
  }
  override get responseResult() {
    return 'results';
  }
  override apiMethod() {
    return `lookup?id=${settings.appStoreId}`;
  }
  override onResponseResult() {
    return true;
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? IosStoreVersionReqEntity.listFrom(data) : [];
  }
}
