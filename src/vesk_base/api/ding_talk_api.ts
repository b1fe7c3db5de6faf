import type { Params } from '@/wexa_http/options';
import { SimpleApi } from '@/wexa_http/simple_api';

import { VeskBase } from '../vesk_base';

/** Posts to the team's chat. Not a platform server: it must not get the session, and has an envelope of its own. */
export class DingTalkApi extends SimpleApi<unknown, object> {
  constructor(private readonly robotToken: string) {
    super();
  }

  override get responseResult() {
    return 'data';
  }

  override onUrl(_params: Params) {
    return `${VeskBase.servers.robotUrl}robot/send?access_token=${this.robotToken}`;
  }

  override onResponseCode(body: unknown) {
    return (body as { errcode?: unknown }).errcode;
  }

  override onResponseResult(body: unknown) {
    return String(this.onResponseCode(body)) === '0';
  }

  override onExtractResult(value: unknown) {
    return value;
  }
}
