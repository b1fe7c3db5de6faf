import { LogUtil } from '@/platform/log_util';
import { MethodChannel } from '@/platform/native/channel';

const channel = new MethodChannel('crash_reporter');
const tell = (method: string, args: Record<string, unknown>) =>
  void channel.invoke(method, args).catch(error => LogUtil.e(error));

/** Sends errors to the crash-reporting service. */
export class CrashReporter {
  static init = (appIds: { android: string; ios: string }) => tell('init', appIds);

  static report(error: unknown) {
    const { message, stack = '' } = error instanceof Error ? error : { message: String(error) };
    tell('report', { message, stack });
  }
}
