import { whileAwake } from '@/platform/device/keep_awake';
import { LogUtil } from '@/platform/log_util';
import { files } from '@/platform/storage/files';
import { type VeskHttpGetResponse, VeskHttpFileService } from '@/vesk_base/file/vesk_http_file_service';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { AppUpdatePlugin } from '../app/app_update_plugin';
import { ServerUrl } from '../config/server_url';

const PACKAGE = `${files.documents}/download/trv.apk`;

/** Downloads a new version of the app and passes it to the system's installer. */
export class UpdateViewModel extends ViewStateModel {
  isDownloading = false;
  /** From 0 to 1; stays at 0 when the server does not send the size. */
  progress = 0;
  private reply: VeskHttpGetResponse | null = null;

  /** Deletes the last downloaded package: the phone may not have enough space for two. */
  static async dropPackage() {
    // The `.part` file remains when the app is killed during a download.
    for (const path of [PACKAGE, `${PACKAGE}.part`])
      if ((await files.size(path)) !== null) await files.delete(path).catch(LogUtil.e);
  }

  /** Resolves with true once the installer has the package. After a failure it shows a toast. */
  async update(url: string | null): Promise<boolean> {
    if (this.isDownloading) return false;
    this.isDownloading = true;
    this.progress = 0;
    this.notifyListeners();
    try {
      await whileAwake(() => this.download(url ?? ''));
      if (this.disposed) return false;
      AppUpdatePlugin.install(PACKAGE);
      return true;
    } catch (error) {
      if (this.disposed) return false;
      LogUtil.e(error);
      ToastUtil.show('下载失败');
      this.offerAgain();
      return false;
    }
  }

  /** Shows the buttons again instead of the progress. */
  offerAgain() {
    this.isDownloading = false;
    this.notifyListeners();
  }

  private async download(url: string) {
    if (!isTrusted(url)) throw new Error(`The package has an unsafe address: ${url}`);
    const reply = await VeskHttpFileService.get(url, {});
    this.reply = reply;
    if (this.disposed) reply.close();
    if (!isTrusted(reply.url)) throw new Error(`Redirected to an unsafe address: ${reply.url}`);
    if (reply.statusCode !== 200)
      throw new Error(`The package's download failed with status ${reply.statusCode}`);
    await UpdateViewModel.dropPackage();
    let received = 0;
    await files.write(PACKAGE, async () => {
      const bytes = await reply.read();
      received += bytes?.length ?? 0;
      // A package arrives in thousands of chunks. Renders only for each full percent.
      const progress = Math.floor((received / (reply.contentLength ?? Infinity)) * 100) / 100;
      if (progress > this.progress) {
        this.progress = progress;
        this.notifyListeners();
      }
      return bytes;
    });
  }

  override dispose() {
    this.reply?.close();
    super.dispose();
  }
}

/** HTTPS protects the package from tampering. The sandbox has no HTTPS, but development builds trust it. */
function isTrusted(url: string) {
  if (!URL.canParse(url)) return false;
  const { protocol, origin } = new URL(url);
  const isSandbox = process.env.EXPO_PUBLIC_DEV === '1' && ServerUrl.instance.ownOrigins.includes(origin);
  return protocol === 'https:' || isSandbox;
}
