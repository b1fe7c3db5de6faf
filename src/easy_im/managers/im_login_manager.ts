/*
 * Signs the user in and out and asks for the login state. Nothing is cached here, so each question
 * goes to the SDK.
 */
import type { LoginStatusEnum } from '../entity/connection_entity';
import { sdk } from '../im_channel';

export class ImLoginManager {
  login(args: { userID: string; userSig: string }) {
    return sdk.invoke<void>('login', args);
  }

  logout() {
    return sdk.invoke<void>('logout');
  }

  getLoginStatus() {
    return sdk.invoke<LoginStatusEnum>('getLoginStatus');
  }

  getLoginUser() {
    return sdk.invoke<string | null>('getLoginUser');
  }
}
