/*
 * Asks for the newest app version in two places, the platform's server and the App Store. Each
 * request overrides `apiUrl` with a getter, so its host is looked up on access rather than fixed
 * when the class loads.
 */
import { device } from '@/platform/device/device';
import { Global } from '../../config/global';
import { ServerUrl } from '../../config/server_url';
import { settings } from '../../config/settings';
import { IosStoreVersionReqEntity, UpdateVersionReqEntity } from '../../entity/app/update_version_entities';
import { BaseApi, GetApi } from '../base_api';

/** The server's codes for this app and for the phone's operating system. */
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
  override readonly entity = UpdateVersionReqEntity;
  override apiMethod() {
    return 'app_versions/checkNewVersion';
  }

  /**
   * Mind which code goes where: on an iPhone this yields `systemType` 2 for the app and `appType`
   * 1 for iOS. An `osType` other than "ios" counts as Android.
   */
  static params = () => ({
    systemType: CUSTOMER_APP,
    appType: device.osType === 'ios' ? IOS : ANDROID,
    published: 1,
    userId: Global.getUserId(),
  });
}

/** Asks the App Store, which replies without the platform's envelope. */
export class IosStoreVersionApi extends GetApi<IosStoreVersionReqEntity[]> {
  override get apiUrl() {
    return settings.appStoreLookupUrl;
  }
  /**
   * The App Store keeps its list of matches under this key.
   */
  override get responseResult() {
    return 'results';
  }
  override readonly row = IosStoreVersionReqEntity;
  override apiMethod() {
    return `lookup?id=${settings.appStoreId}`;
  }
  /**
   * Accepts the reply without a check, since there is no envelope whose status could be judged.
   */
  override onResponseResult() {
    return true;
  }
}
