import type { Unsubscribe } from '../emitter';

export type LifecycleState = 'resumed' | 'inactive' | 'paused';

export interface AppLife {
  readonly state: LifecycleState;
  listen(listener: (state: LifecycleState) => void): Unsubscribe;
  /** Calls `onBack` when the user presses the phone's back key or the browser's back button. */
  listenToBack(onBack: () => void): Unsubscribe;
  /** Leaves the app. Does nothing on iOS, which does not allow it. */
  exit(): void;
}
