import { MethodChannel } from '@/platform/native/channel';

const channel = new MethodChannel('vesk_webview_clear');

/** Deletes the cache and the data that web pages have stored in the app's web views. */
export class VeskWebviewClear {
  static async clear(): Promise<void> {
    await channel.invoke('clear');
  }
}
