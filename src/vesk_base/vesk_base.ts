import { LogUtil } from '@/platform/log_util';
import type { HttpClient } from '@/wexa_http/http_client';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import { CookieManager } from './api/cookie_manager';
import { HeaderInterceptor } from './api/header_interceptor';

/** Where the platform's servers are. */
interface Servers {
  /** Those that may see the session. */
  ownOrigins: readonly string[];
  /** The platform's API, ending in "/"; it gives the leave to store files. */
  platformUrl: string;
  /** The chat robot that hears of failed calls, ending in "/". */
  robotUrl: string;
}

interface InitOptions extends Servers {
  isDebug?: boolean;
  logTag: string;
}

/** What the app hands to the base when it starts. */
export class VeskBase {
  /** The session of the signed-in user. */
  static accessToken: string | null = null;
  /** Without the robot's token nobody is told of failed calls. */
  static dingTalkAccessToken: string | null = null;
  static servers: Servers = { ownOrigins: [], platformUrl: '', robotUrl: '' };

  private static isInit = false;
  private static readonly cookies = new CookieManager();

  static init(client: HttpClient, { isDebug = false, logTag, ...servers }: InitOptions) {
    if (VeskBase.isInit) return;
    VeskBase.isInit = true;
    LogUtil.debuggable = isDebug;
    LogUtil.tag = logTag;
    VeskBase.servers = servers;
    WexaHttpConfig.isLogging = isDebug;
    WexaHttpConfig.client = client;
    client.interceptors.push(
      VeskBase.cookies,
      new HeaderInterceptor(url => (VeskBase.isOwnServer(url) ? VeskBase.accessToken : null)),
    );
  }

  /** What the servers have given the last user's requests is not for the next one's. */
  static endSession() {
    VeskBase.accessToken = null;
    VeskBase.cookies.clear();
  }

  /** Whether a request to this address may carry the session. */
  static isOwnServer(url: string): boolean {
    return VeskBase.servers.ownOrigins.includes(new URL(url).origin);
  }
}
