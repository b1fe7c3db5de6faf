import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import { command } from './trtc_channel';
import { type TrtcCallbacks, TrtcEvent } from './trtc_event';

const REFUSED = -1;

/** The SDK's only engine, and the callbacks of its only client. */
export class TrtcBase {
  private static subscription: Unsubscribe | null = null;
  private static callbacks: TrtcCallbacks | null = null;

  static sharedInstance = () => command('sharedInstance');
  static destroySharedInstance = () => command('destroySharedInstance');

  /** Replaces the callbacks that were registered before. */
  static registerCallback(callbacks: TrtcCallbacks) {
    LogUtil.v('registerCallback 执行');
    TrtcBase.subscription?.();
    TrtcBase.callbacks = callbacks;
    TrtcBase.subscription = TrtcEvent.listenEvent(event => TrtcEvent.dispatch(event, callbacks));
  }

  /**
   * Returns a function to call if `enterRoom` rejects. The SDK does not call `onEnterRoom` then, and the user would
   * wait forever. So the function calls it with an error code, unless new callbacks have been registered meanwhile.
   */
  static refusal() {
    const { callbacks } = TrtcBase;
    return () => callbacks === TrtcBase.callbacks && callbacks?.onEnterRoom?.(REFUSED);
  }

  static unregisterCallback() {
    TrtcBase.subscription?.();
    TrtcBase.subscription = TrtcBase.callbacks = null;
    LogUtil.v('unregisterCallback success');
  }
}
