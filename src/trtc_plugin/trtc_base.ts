import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import { command } from './trtc_channel';
import { type TrtcCallbacks, TrtcEvent } from './trtc_event';

const REFUSED = -1;

/** The SDK's one engine, and the one client that hears of it. */
export class TrtcBase {
  private static subscription: Unsubscribe | null = null;
  private static callbacks: TrtcCallbacks | null = null;

  static sharedInstance = () => command('sharedInstance');
  static destroySharedInstance = () => command('destroySharedInstance');

  /** Takes the place of the callbacks before. */
  static registerCallback(callbacks: TrtcCallbacks) {
    LogUtil.v('registerCallback 执行');
    TrtcBase.subscription?.();
    TrtcBase.callbacks = callbacks;
    TrtcBase.subscription = TrtcEvent.listenEvent(event => TrtcEvent.dispatch(event, callbacks));
  }

  /**
   * For whoever enters a room: to be called when the SDK is missing, or refuses the command. It sends no event then, and the
   * user would wait for ever.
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
