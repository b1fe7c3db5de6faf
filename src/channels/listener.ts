import { LogUtil } from '@/platform/log_util';
import type { FarEnd } from '@/platform/native/channel';

/**
 * A service that is only told things, where its SDK is not built in: nothing leaves the device, the debug log shows
 * what would.
 */
export const listener = (): FarEnd => ({
  invoke: (method, args) => LogUtil.v(`${method} ${JSON.stringify(args)}`),
});
