import { Emitter } from '../emitter';
import { LogUtil } from '../log_util';

/** Emits errors that do not end the app: views that fail to render, and uncaught errors. */
export const survivedErrors = new Emitter<unknown>();

export function survive(error: unknown) {
  LogUtil.e(error instanceof Error ? (error.stack ?? error) : error);
  survivedErrors.emit(error);
}

/**
 * Runs one of several steps, such as those of a page's cleanup. If it throws, the error is reported and the other steps
 * still run.
 */
export function runGuarded(step: () => void) {
  try {
    step();
  } catch (error) {
    survive(error);
  }
}
