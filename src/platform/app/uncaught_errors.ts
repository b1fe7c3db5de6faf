import { survive } from './survived_errors';

interface Hermes {
  enablePromiseRejectionTracker?(options: {
    allRejections: boolean;
    onUnhandled(id: number, error: unknown): void;
  }): void;
}

/**
 * Reports uncaught errors and rejected promises. Without this, a release build crashes at the first uncaught error, and
 * ignores rejected promises.
 */
export function surviveUncaughtErrors() {
  // In development, React Native shows such errors itself.
  if (__DEV__) return;
  ErrorUtils.setGlobalHandler(survive);
  const { HermesInternal } = globalThis as { HermesInternal?: Hermes };
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id, error) => survive(error),
  });
}
