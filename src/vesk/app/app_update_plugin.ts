import { LogUtil } from '@/platform/log_util';
import { MethodChannel } from '@/platform/native/channel';

import { settings } from '../config/settings';

const channel = new MethodChannel('app_update');

/** Has the system install a new version of the app. Errors are only logged. */
export class AppUpdatePlugin {
  static jumpAppStore = () =>
    tell('jump2AppStore', { url: `https://apps.apple.com/cn/app/id${settings.appStoreId}` });

  /** Takes the path of a downloaded package. */
  static install = (path: string) => tell('install', { path });
}

const tell = (method: string, args: Record<string, unknown>) =>
  void channel.invoke(method, args).catch(error => LogUtil.e(error));
