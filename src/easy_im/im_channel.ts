import { EventChannel, MethodChannel } from '@/platform/native/channel';

/** The message service's SDK. */
export const sdk = new MethodChannel('easy_im');

/** The SDK's callbacks, each as an event `{ name, payload }`. */
export const sdkCallbacks = new EventChannel('easy_im');
