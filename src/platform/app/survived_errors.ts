import { Emitter } from '../emitter';
import { LogUtil } from '../log_util';

/** What goes wrong without ending the app: views that cannot be drawn, and errors that nobody catches. */
export const survivedErrors = new Emitter<unknown>();

export function survive(error: unknown) {
  LogUtil.e(error instanceof Error ? (error.stack ?? error) : error);
  survivedErrors.emit(error);
}

/** For one step of several, such as those that end a page: the others follow also when it fails. */
export function attempt(step: () => void) {
  try {
    step();
  } catch (error) {
    survive(error);
  }
}
