import { BaseApi } from '../base_api';

/** Links the push token that the phone maker's push service has issued to the signed-in user. */
export class BindPushApi extends BaseApi<unknown, { pushServerType: number; equipmentCode: string | null }> {
  override readonly pathOnly = ['pushServerType', 'equipmentCode'];
  override apiMethod({
    pushServerType,
    equipmentCode,
  }: {
    pushServerType: number;
    equipmentCode: string | null;
  }) {
    const code = encodeURIComponent(equipmentCode ?? '');
    return `oauth/user/bind/push?pushServerType=${pushServerType}&equipmentCode=${code}`;
  }
}
