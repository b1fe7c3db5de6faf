import { LogUtil } from './log_util';

/** A release build would end at the first error that nobody catches. */
export function surviveUncaughtErrors() {
  if (!__DEV__) ErrorUtils.setGlobalHandler((error: Error) => LogUtil.e(error.stack ?? error));
}
