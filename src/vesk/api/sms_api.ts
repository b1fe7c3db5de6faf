import { LoginEntity } from '../entity/login_entity';
import { SendSmsEntity } from '../entity/send_sms_entity';
import { BaseApi } from './base_api';

export class NetEaseSendSmsApi extends BaseApi<SendSmsEntity> {
  override apiMethod() {
    return 'sms/sendSms/v2';
  }
  override onExtractResult(data: unknown) {
    return SendSmsEntity.fromJson(data);
  }
}

export class SmsCheckCodeApi extends BaseApi<LoginEntity> {
  override apiMethod() {
    return 'sms/checkCode';
  }
  override onExtractResult(data: unknown) {
    return LoginEntity.fromJson(data);
  }
}
