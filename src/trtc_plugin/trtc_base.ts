import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import { command } from './trtc_channel';
import { type TrtcCallbacks, TrtcEvent } from './trtc_event';

/** The SDK's one engine, and the one client that hears of it. */
export class TrtcBase {
  private static subscription: Unsubscribe | null = null;

  static sharedInstance = () => command('sharedInstance');
  static destroySharedInstance = () => command('destroySharedInstance');

  /** Takes the place of the callbacks before. */
  static registerCallback(callbacks: TrtcCallbacks) {
    LogUtil.v('registerCallback 执行');
    TrtcBase.subscription?.();
    TrtcBase.subscription = TrtcEvent.listenEvent(event => TrtcEvent.dispatch(event, callbacks));
  }

  static unregisterCallback() {
    TrtcBase.subscription?.();
    TrtcBase.subscription = null;
    LogUtil.v('unregisterCallback success');
  }
}
