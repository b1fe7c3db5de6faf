import type { FarEnd } from '@/platform/channel';
import { LogUtil } from '@/platform/log_util';

/** The analytics SDK where it is not built in: nothing leaves the device, the debug log shows what would. */
export const analytics = (): FarEnd => ({
  invoke: (method, args) => LogUtil.v(`${method} ${JSON.stringify(args)}`),
});
