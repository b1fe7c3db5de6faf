import type { Unsubscribe } from '../emitter';

export type Connection = 'none' | 'mobile' | 'wifi' | 'other';

export interface Connectivity {
  /** Asked anew on every call. */
  current(): Promise<Connection>;
  listen(listener: (connection: Connection) => void): Unsubscribe;
}
