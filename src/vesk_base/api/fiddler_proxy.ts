import { LogUtil } from '@/platform/log_util';
import { MethodChannel, MissingChannelHandlerError } from '@/platform/native/channel';

const channel = new MethodChannel('http_proxy');

/** Routes all new requests through a debugging proxy on a tester's computer. */
export class FiddlerProxy {
  static async setFiddlerProxy(host: string) {
    try {
      await channel.invoke('setProxy', { proxy: `PROXY ${host}:8888` });
    } catch (error) {
      // JavaScript cannot set a proxy. Without the native module, only the system's proxy setting applies.
      if (!(error instanceof MissingChannelHandlerError)) throw error;
      LogUtil.v(error);
    }
  }
}
