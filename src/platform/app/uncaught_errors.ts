import { LogUtil } from '../log_util';
import { survivedErrors } from './survived_errors';

interface Hermes {
  enablePromiseRejectionTracker?(options: {
    allRejections: boolean;
    onUnhandled(id: number, error: unknown): void;
  }): void;
}

/** A release build would end at the first error that nobody catches, and say nothing of promises. */
export function surviveUncaughtErrors() {
  // While developing, React Native shows both by itself.
  if (__DEV__) return;
  const survive = (error: unknown) => {
    LogUtil.e(error instanceof Error ? (error.stack ?? error) : error);
    survivedErrors.emit(error);
  };
  ErrorUtils.setGlobalHandler(survive);
  const { HermesInternal } = globalThis as { HermesInternal?: Hermes };
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id, error) => survive(error),
  });
}
