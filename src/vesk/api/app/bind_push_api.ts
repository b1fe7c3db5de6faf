import { BaseApi } from '../base_api';

/** Registers the phone's token of its manufacturer's push service for the user. */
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
