import { EventChannel, MethodChannel } from '@/platform/native/channel';

const NAME = 'trtc_plugin';

export const trtcChannel = new MethodChannel(NAME);
export const trtcEvents = new EventChannel(NAME);

/** Nobody waits for a command; one that the SDK rejects goes to the app's uncaught errors. */
export const command = (method: string, args?: Record<string, unknown>) =>
  trtcChannel.invoke<void>(method, args);
