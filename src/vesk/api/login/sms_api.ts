import { LoginEntity } from '../../entity/login/login_entity';
import { SendSmsEntity } from '../../entity/login/send_sms_entity';
import { BaseApi } from '../base_api';

export class NetEaseSendSmsApi extends BaseApi<
  SendSmsEntity,
  { phone: string; neCaptchaValidate: string; smsType: number }
> {
  override readonly entity = SendSmsEntity;
  override apiMethod() {
    return 'sms/sendSms/v2';
  }
}

export class SmsCheckCodeApi extends BaseApi<LoginEntity, { phone: string; code: string }> {
  override readonly entity = LoginEntity;
  override apiMethod() {
    return 'sms/checkCode';
  }
}
