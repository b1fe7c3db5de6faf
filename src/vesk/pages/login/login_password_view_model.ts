import { md5 } from 'js-md5';

import { pause } from '@/platform/pause';
import { PHONE_LENGTH } from '@/vesk_base/utils/text_formatters';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { PassLoginApi } from '../../api/login/oauth_api';
import { appType, LoginViewModel } from './login_view_model';

const MIN_PASSWORD_LENGTH = 6;
/** Milliseconds between the reply and the success message. */
const SUCCESS_DELAY = 1000;

/** Signs in with a phone number and a password. */
export class LoginPasswordViewModel extends LoginViewModel {
  password = '';

  override get loginEnabled() {
    return this.phone.length === PHONE_LENGTH && this.password.length >= MIN_PASSWORD_LENGTH;
  }

  setPassword(password: string) {
    this.password = password;
    this.notifyListeners({ refreshVM: false });
  }

  override async login() {
    const isSignedIn = await this.signInWith(new PassLoginApi(), {
      phone: this.phone.trim(),
      password: md5(this.password.trim()),
      type: appType(),
    });
    if (!isSignedIn) return false;
    void VeskEventTracker.trackCustomEvent('loginSucces', {
      loginType_var: '密码登录',
      loginStatus_var: '登录成功',
    });
    await pause(SUCCESS_DELAY);
    return true;
  }
}
