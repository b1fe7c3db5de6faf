import { MethodChannel } from '@/platform/native/channel';

const channel = new MethodChannel('vesk_webview_clear');

/** Wipes what the web views of the app have stored. */
export class VeskWebviewClear {
  static async clear(): Promise<void> {
    await channel.invoke('clear');
  }
}
