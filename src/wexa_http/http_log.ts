import { printWrapped } from '@/platform/log_util';

import { WexaHttpConfig } from './wexa_http_config';

/** One step of a request; `tag` tells whose, since the steps of several mix. */
export function httpLog(tag: string, message: string, extra: unknown = '') {
  if (WexaHttpConfig.isLogging) printWrapped(`${tag}: ${message} ${String(extra)}`);
}
