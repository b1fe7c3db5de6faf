import { Emitter } from '../emitter';

/** Emits for each finger that comes down on the app, wherever that is. */
export const touches = new Emitter();
