import { LogUtil } from '@/platform/log_util';
import type { HttpClient } from '@/wexa_http/http_client';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import { CookieManager } from './api/cookie_manager';
import { HeaderInterceptor } from './api/header_interceptor';

/** Where the platform's servers are. */
interface Servers {
  /** The origins of the servers that may receive the session. */
  ownOrigins: readonly string[];
  /** The platform's API, ending in "/". It also issues the credentials for uploads to the object storage. */
  platformUrl: string;
  /** The chat robot that receives reports of failed calls, ending in "/". */
  robotUrl: string;
}

interface InitOptions extends Servers {
  isDebug?: boolean;
  logTag: string;
}

/** The base's settings, which the app passes to `init` at its start, and the user's session. */
export class VeskBase {
  /** The signed-in user's session token. */
  static accessToken: string | null = null;
  /** The chat robot's token; while it is null, failed calls are not reported. */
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

  /** Clears the session and its cookies, so that the next user's requests don't send them. */
  static endSession() {
    VeskBase.accessToken = null;
    VeskBase.cookies.clear();
  }

  /** Whether a request to this address may carry the session. */
  static isOwnServer(url: string): boolean {
    return VeskBase.servers.ownOrigins.includes(new URL(url).origin);
  }
}
