import { device } from '@/platform/device/device';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import type { Api } from '@/wexa_http/api';

import { SignIn } from '../../app/sign_in';
import type { LoginEntity } from '../../entity/login/login_entity';

/** The base for signing in with an SMS code or a password. */
export abstract class LoginViewModel extends ViewStateModel {
  phone = '';

  /** Whether the form is complete enough to be sent. */
  abstract get loginEnabled(): boolean;

  /** Returns whether the user is signed in now. If not, the reason has been shown. */
  abstract login(): Promise<boolean>;

  setUserPhone(phone: string) {
    this.phone = phone;
    this.notifyListeners({ refreshVM: false });
  }

  protected async signInWith<P extends object>(api: Api<LoginEntity, P>, params: P): Promise<boolean> {
    const sender = await describeDevice();
    // The user may have left the page by now.
    if (this.disposed) return false;
    const reply = await this.ask<LoginEntity, object>(api, { ...params, ...sender }, { quiet: true });
    return !reply.cancel && SignIn.finish(reply);
  }
}

/** The code for the phone's system in the sign-in requests. `oauth_api.ts` has the codes the other way round. */
export const appType = () => (device.osType === 'android' ? 2 : 1);

async function describeDevice() {
  // The device id is optional: some phones do not reveal it.
  const deviceId = device.systemBuild ?? (await device.readId().catch(() => null));
  return { deviceId, version: device.appVersion, clientType: appType() };
}
