import { device } from '@/platform/device/device';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import type { Api } from '@/wexa_http/api';

import { SignIn } from '../../app/sign_in';
import type { LoginEntity } from '../../entity/login/login_entity';

/** What the app's own ways to sign in have in common. */
export abstract class LoginViewModel extends ViewStateModel {
  phone = '';

  /** Whether there is enough to ask the server. */
  abstract get loginEnabled(): boolean;

  /** Answers whether the user is signed in now; if not, she has read why. */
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

/** This code for the platform differs from the one that goes with the sign-in SDK's token. */
export const appType = () => (device.osType === 'android' ? 2 : 1);

async function describeDevice() {
  // A phone that keeps its id to itself may sign in all the same.
  const deviceId = device.systemBuild ?? (await device.readId().catch(() => null));
  return { deviceId, version: device.appVersion, clientType: appType() };
}
