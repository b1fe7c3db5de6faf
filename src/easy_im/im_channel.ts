import { EventChannel, MethodChannel } from '@/platform/native/channel';

/** The message service's SDK. */
export const sdk = new MethodChannel('easy_im');

/** What the SDK reports, each as `{ name, payload }`. */
export const sdkCallbacks = new EventChannel('easy_im');
