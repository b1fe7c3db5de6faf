import { LogUtil } from '@/platform/log_util';
import { MethodChannel, MissingFarEndError } from '@/platform/native/channel';

const channel = new MethodChannel('http_proxy');

/** Leads the requests that start from now on through a debugging proxy on a tester's computer. */
export class FiddlerProxy {
  static async setFiddlerProxy(host: string) {
    try {
      await channel.invoke('setProxy', { proxy: `PROXY ${host}:8888` });
    } catch (error) {
      // Scripts cannot choose a proxy: where the phone's own side offers none, the system's setting holds.
      if (!(error instanceof MissingFarEndError)) throw error;
      LogUtil.v(error);
    }
  }
}
