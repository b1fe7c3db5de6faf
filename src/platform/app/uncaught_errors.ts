import { survive } from './survived_errors';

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
  ErrorUtils.setGlobalHandler(survive);
  const { HermesInternal } = globalThis as { HermesInternal?: Hermes };
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id, error) => survive(error),
  });
}
