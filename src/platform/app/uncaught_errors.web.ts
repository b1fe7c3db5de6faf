import { survivedErrors } from './survived_errors';

/** Browsers log uncaught errors and continue, so this only reports them. */
export function surviveUncaughtErrors() {
  window.addEventListener('error', ({ error, message }) => survivedErrors.emit(error ?? message));
  window.addEventListener('unhandledrejection', ({ reason }) => survivedErrors.emit(reason));
}
