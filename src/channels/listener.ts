import { LogUtil } from '@/platform/log_util';
import type { ChannelHandler } from '@/platform/native/channel';

/**
 * Replaces an SDK that only receives data, such as analytics, in builds without it. Writes each call to the debug log;
 * nothing leaves the device.
 */
export const listener = (): ChannelHandler => ({
  invoke: (method, args) => LogUtil.v(`${method} ${JSON.stringify(args)}`),
});
