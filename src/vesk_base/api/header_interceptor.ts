import type { Interceptor, SentRequest } from '@/wexa_http/http_client';
import type { Response } from '@/wexa_http/response';

import { DeviceUtil } from '../utils/device_util';

/** Base64 of the text's UTF-8 bytes; `btoa` alone throws for Chinese characters. */
const base64 = (text: string) =>
  btoa(encodeURIComponent(text).replace(/%(..)/g, (_, hex) => String.fromCharCode(parseInt(hex, 16))));

/** Adds the device info to every request, and the session to those that may carry it. */
export class HeaderInterceptor implements Interceptor {
  constructor(private readonly sessionFor: (url: string) => string | null) {}

  async intercept({ url, headers }: SentRequest, next: () => Promise<Response>) {
    const deviceInfo = DeviceUtil.deviceInfoStr || (await DeviceUtil.getDeviceInfo());
    const session = this.sessionFor(url);
    if (session) headers.accessToken = session;
    headers.devInfo = base64(deviceInfo);
    return next();
  }
}
