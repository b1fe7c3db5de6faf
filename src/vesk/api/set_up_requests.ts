import { VeskBase } from '@/vesk_base/vesk_base';
import { HttpClient } from '@/wexa_http/http_client';

import { ServerUrl } from '../config/server_url';
import { settings } from '../config/settings';
import { CustomHeaderInterceptor } from '../interceptors/custom_header_interceptor';
import { TokenInterceptor } from '../interceptors/token_interceptor';

/** Creates the HTTP client for all requests of the app. */
export function setUpRequests() {
  const client = new HttpClient({
    timeouts: { connectTimeout: 15_000, sendTimeout: 10_000, receiveTimeout: 15_000 },
    contentType: 'application/json;charset=UTF-8',
  });
  client.interceptors.push(new TokenInterceptor(), new CustomHeaderInterceptor());
  const { ownOrigins, platformUrl } = ServerUrl.instance;
  VeskBase.init(client, { logTag: 'VESK_TAG', ownOrigins, platformUrl, robotUrl: settings.robotUrl });
}
