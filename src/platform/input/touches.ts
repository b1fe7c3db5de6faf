import { Emitter } from '../emitter';

/** Fires for each finger that touches the app, wherever that is. */
export const touches = new Emitter();
