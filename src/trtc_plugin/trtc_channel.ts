import { EventChannel, MethodChannel } from '@/platform/native/channel';

const NAME = 'trtc_plugin';

export const trtcChannel = new MethodChannel(NAME);
export const trtcEvents = new EventChannel(NAME);

/** Most callers do not await a command: if it fails, it is reported as an unhandled rejection. */
export const command = (method: string, args?: Record<string, unknown>) =>
  trtcChannel.invoke<void>(method, args);
