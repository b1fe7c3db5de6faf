/*
 * Starts the SDK, one attempt at a time, and calls `onStarted` after each success so that
 * listeners can be registered.
 */
import { ImClient } from '@/easy_im/im_client';
import { LogLevelEnum } from '@/easy_im/managers/im_init_manager';

import { ImErrorUtil } from '../../error_util';

export class InitManager {
  /**
   * Set exactly while a start is running. Clearing it afterwards, even after a failure, allows
   * another attempt.
   */
  private running: Promise<boolean> | null = null;

  constructor(private readonly onStarted: () => void) {}

  get isStarting() {
    return this.running !== null;
  }

  /** Starts the SDK, and returns whether that has succeeded. Calls during a start share its result. */
  initSDK(appid: number, isDebug: boolean): Promise<boolean> {
    // A call during a start gets the running promise, and its own arguments are not used.
    return (this.running ??= this.start(appid, isDebug).finally(() => {
      this.running = null;
    }));
  }

  private async start(appid: number, isDebug: boolean) {
    try {
      const logPrintLevel = isDebug ? LogLevelEnum.Error : LogLevelEnum.None;
      await ImClient.instance.initManager.initSDK({ appid, logPrintLevel });
      this.onStarted();
      return true;
    } catch (error) {
      ImErrorUtil.handleOwnException(error);
      return false;
    }
  }
}
