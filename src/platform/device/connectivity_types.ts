import type { Unsubscribe } from '../emitter';

export type Connection = 'none' | 'mobile' | 'wifi' | 'other';

export interface Connectivity {
  /** Reads the current state, never a cached one. */
  current(): Promise<Connection>;
  listen(listener: (connection: Connection) => void): Unsubscribe;
}
