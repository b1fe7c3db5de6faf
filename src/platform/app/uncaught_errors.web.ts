import { survivedErrors } from './survived_errors';

/** A browser logs them and goes on. */
export function surviveUncaughtErrors() {
  window.addEventListener('error', ({ error, message }) => survivedErrors.emit(error ?? message));
  window.addEventListener('unhandledrejection', ({ reason }) => survivedErrors.emit(reason));
}
