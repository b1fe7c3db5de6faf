import { BaseApi } from '../base_api';

/** Tells the server what the user's phone is reached by at its maker's push service. */
export class BindPushApi extends BaseApi {
  constructor(
    private readonly pushServerType: number,
    private readonly equipmentCode: string | null,
  ) {
    super();
  }
  override apiMethod() {
    const code = encodeURIComponent(this.equipmentCode ?? '');
    return `oauth/user/bind/push?pushServerType=${this.pushServerType}&equipmentCode=${code}`;
  }
}
