import { PHONE_LENGTH } from '@/vesk_base/utils/text_formatters';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { NetEaseSendSmsApi, SmsCheckCodeApi } from '../../api/login/sms_api';
import { LoginViewModel } from './login_view_model';

/** Seconds until another code may be requested. */
const COUNTDOWN = 60;
const TICK = 1000;

/** Signs in with a phone number and an SMS code. */
export class LoginCodeViewModel extends LoginViewModel {
  code = '';
  /** Seconds until another code may be requested; null before the first code, and negative when the time is over. */
  private countdown: number | null = null;
  private countdownTimer?: ReturnType<typeof setInterval>;

  override get loginEnabled() {
    return this.phone.length === PHONE_LENGTH && this.code !== '';
  }

  get canFetchCode() {
    return this.countdown === null || this.countdown < 0;
  }

  get fetchCodeText() {
    if (this.countdown === null) return '获取验证码';
    return this.countdown < 0 ? '重发' : `(${this.countdown})秒重发`;
  }

  setUserCode(code: string) {
    this.code = code;
    this.notifyListeners({ refreshVM: false });
  }

  /** Requests a code by SMS. `validate` is the token of the solved captcha. */
  async sendSmsCodeFun(validate: string) {
    const params = { phone: this.phone.trim(), neCaptchaValidate: validate, smsType: 1 };
    const { success, message, result } = await new NetEaseSendSmsApi().start(params);
    if (this.disposed) return;
    if (!success || result?.result === false)
      return ToastUtil.showNegativeToast(message || '验证码发送失败，请稍后重试');
    ToastUtil.showPositiveToast('验证码已发送，请注意查收!');
    this.startCountdown();
  }

  startCountdown() {
    clearInterval(this.countdownTimer);
    let left = COUNTDOWN * TICK;
    let last = Date.now();
    const tick = () => {
      // Measures the time by the clock, since timers are suspended while the user reads the SMS in another app. If the
      // clock has been set back, subtracts a single tick.
      const now = Date.now();
      left -= now < last ? TICK : now - last;
      last = now;
      this.countdown = Math.round(left / TICK);
      if (this.countdown < 0) clearInterval(this.countdownTimer);
      this.notifyListeners({ refreshVM: false });
    };
    this.countdownTimer = setInterval(tick, TICK);
    tick();
  }

  override login() {
    return this.signInWith(new SmsCheckCodeApi(), { phone: this.phone, code: this.code });
  }

  override dispose() {
    clearInterval(this.countdownTimer);
    super.dispose();
  }
}
