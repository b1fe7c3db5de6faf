import type { Unsubscribe } from '../emitter';

export type LifecycleState = 'resumed' | 'inactive' | 'paused';

export interface AppLife {
  readonly state: LifecycleState;
  listen(listener: (state: LifecycleState) => void): Unsubscribe;
  /** The back key of the phone or the back button of the browser. */
  listenToBack(onBack: () => void): Unsubscribe;
  /** Leaves the app. Does nothing on iOS, which does not allow it. */
  exit(): void;
}
