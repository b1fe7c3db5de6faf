/*
 * Passes errors from the native side to the log, the crash reporter and the log upload, and
 * outside production also uploads the open pages. Both sources are subscribed in `start` and
 * handed to `addStop`. The `upload` field is both the timer and the busy flag of the page report.
 */
import { LogUtil } from '@/platform/log_util';
import { EventChannel } from '@/platform/native/channel';
import { DateUtil } from '@/vesk_base/utils/date_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { pathManager } from '@/vesk_base/widgets/page_path_manager';

import { CrashReporter } from '../../app/crash_reporter';
import { isProduction } from '../../config/settings';
import { UploadErrorLogUtil } from '../../utils/upload_error_log_util';
import { Binding } from './binding';

const LOG_TYPE = '日志收集';
const UPLOAD_DELAY = 1000;

const nativeErrors = new EventChannel('com.terravo.uploader');

/** Reports native errors to the team and, from test builds, the pages that were visited. */
export class ReportBinding extends Binding {
  private upload?: ReturnType<typeof setTimeout>;

  override start() {
    this.addStop(nativeErrors.listen(event => reportNativeError(String(event))));
    if (!isProduction) this.addStop(pathManager.addListener(() => this.uploadPath(pathManager.names)));
  }

  override dispose() {
    // Drops a report that is still waiting; an upload that has already begun runs on.
    clearTimeout(this.upload);
    super.dispose();
  }

  /** Uploads the names of the open pages. Throttled: page changes during the delay and the upload are not reported. */
  private uploadPath(names: readonly string[]) {
    if (this.upload) return;
    // Taken now, not when the timer fires: after changes at 0 and 400 ms, the upload at 1000 ms
    // names the pages of 0 ms.
    const pages = `[${names.join(', ')}]`;
    this.upload = setTimeout(async () => {
      LogUtil.v(`${LOG_TYPE}  页面浏览记录  ${pages}`);
      const report = `页面浏览记录 -> 时间${DateUtil.getNowDateStr()} --- ${pages}`;
      await UploadErrorLogUtil.uploadLog(LOG_TYPE, report);
      this.upload = undefined;
    }, UPLOAD_DELAY);
  }
}

function reportNativeError(text: string) {
  LogUtil.e(text);
  if (!isProduction) ToastUtil.show('原生端发生了异常，请通知开发人员和当前时间');
  // Replaces the stack of this function with the native text, which is what helps to find the
  // error.
  CrashReporter.report(Object.assign(new Error('原生端异常'), { stack: text }));
  void UploadErrorLogUtil.uploadLog('原生端异常 ： ', text);
}
