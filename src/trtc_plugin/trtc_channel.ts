import { EventChannel, MethodChannel } from '@/platform/native/channel';

const NAME = 'trtc_plugin';

export const trtcChannel = new MethodChannel(NAME);
export const trtcEvents = new EventChannel(NAME);

/** Most callers do not await a command, so that a failed one is reported as an unhandled rejection. */
export const command = (method: string, args?: Record<string, unknown>) =>
  trtcChannel.invoke<void>(method, args);
