import { printWrapped } from '@/platform/log_util';

import { WexaHttpConfig } from './wexa_http_config';

/** Logs one step of a request. `tag` tells requests apart that run at the same time. */
export function httpLog(tag: string, message: string, extra: unknown = '') {
  if (WexaHttpConfig.isLogging) printWrapped(`${tag}: ${message} ${String(extra)}`);
}
