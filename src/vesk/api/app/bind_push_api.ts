import { BaseApi } from '../base_api';

/** Tells the server what the user's phone is reached by at its maker's push service. */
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
