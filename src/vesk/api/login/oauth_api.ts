import { device } from '@/platform/device/device';
import type { NoParams } from '@/wexa_http/api';
import { HttpMethod } from '@/wexa_http/options';

import { DeviceInfoHelper } from '../../app/device_info_helper';
import { LoginEntity } from '../../entity/login/login_entity';
import { BaseApi } from '../base_api';

const clientType = () => (device.osType === 'android' ? 1 : 2);

abstract class UserApi<P extends object = NoParams> extends BaseApi<LoginEntity, P> {
  override readonly entity = LoginEntity;
}

/** Exchanges the sign-in SDK's token for a session of the app. */
export class OauthZentroLoginApi extends UserApi<{ clientType: number; advert: object }> {
  constructor(private readonly token: string) {
    super();
  }

  override get accessToken() {
    return this.token;
  }

  override apiMethod() {
    return 'oauth/zentro/login';
  }

  async exchange() {
    const helper = DeviceInfoHelper.instance;
    const advert = {
      os: helper.os,
      idfa: helper.idfa,
      imei: await helper.getAndroidImei(),
      androidId: null,
      oaid: await helper.getAndroidIOAID(),
    };
    return this.start({ clientType: clientType(), advert });
  }
}

export class OauthZentroInfoApi extends UserApi {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'oauth/zentro/info';
  }
}

export class ZtLoginOutApi extends BaseApi {
  override apiMethod() {
    return 'oauth/zentro/logout';
  }
}

export class PassLoginApi extends UserApi<{ phone: string; password: string; type: number }> {
  override apiMethod() {
    return 'oauth/login';
  }
}

export class UpdateUserInfoApi extends UserApi<{ userId: number | null }> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['userId'];
  override apiMethod({ userId }: { userId: number | null }) {
    return `oauth/user?userId=${userId ?? -1}`;
  }
}

export class PutUserStatus extends BaseApi<unknown, { status: number }> {
  override readonly httpMethod = HttpMethod.put;
  override readonly pathOnly = ['status'];
  override apiMethod({ status }: { status: number }) {
    return `oauth/user/status?status=${status}&onlineType=1`;
  }
}

/** Records that the user has signed in or opened the app. */
export class UserLoginRecordApi extends BaseApi {
  override apiMethod() {
    return 'userLoginRecord/insert';
  }
}
