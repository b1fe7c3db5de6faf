import { Emitter } from '../emitter';

/** What goes wrong without ending the app: views that cannot be drawn, and errors that nobody catches. */
export const survivedErrors = new Emitter<unknown>();
