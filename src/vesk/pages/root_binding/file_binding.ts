/*
 * Picks a way to open a file by what the web page sent: a panorama page, the video preview, or a
 * download that is then opened as a document. Only documents are downloaded, and the type is
 * checked beforehand, so an unsupported file costs no request.
 */
import { FileTypeUtil } from '@/vesk_base/file/file_type_util';
import { OpenFileUtil } from '@/vesk_base/file/open_file_util';
import { VeskDownloadUtil } from '@/vesk_base/file/vesk_download_util';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { VeskIM } from '@/vesk_im/vesk_im';
import { OpenFileEvent } from '@/vesk_webview/event/web_events';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { DeliveryFileResEntity } from '../../entity/services/delivery_file_res_entity';
import { documentName, suffixOfUrl } from '../../utils/url_suffix';
import { Binding } from './binding';

/** Opens files for web pages. */
export class FileBinding extends Binding {
  /**
   * Shared by all documents of this binding; panoramas and videos do not go through it.
   */
  private readonly press = new OnePress();

  override start() {
    this.on(OpenFileEvent, ({ file }) => this.open(DeliveryFileResEntity.fromJson(file)));
  }

  private async open({ accessUrl, fileUrl, fileName }: DeliveryFileResEntity) {
    // The panorama address takes precedence, even if there is a file address too.
    if (accessUrl) return openPanorama(accessUrl);
    const url = fileUrl ?? '';
    const suffix = suffixOfUrl(url);
    if (FileTypeUtil.isVideoType(suffix)) return VeskIM.instance.enterVideoPreview(url);
    if (!FileTypeUtil.isDocType(suffix)) return ToastUtil.show('暂不支持打开该类型文件');

    const options = { groupId: '1', modulePath: '交付文件', fileName: documentName(fileName, url) };
    // The object around the path tells a failed download, `{ path: null }`, which shows a toast,
    // from a run that yields no result, which stays silent.
    const download = async () => ({ path: await VeskDownloadUtil.instance.download('1', url, options) });
    const file = await this.press.run(() => underLoading(download(), { tellsTimeout: true }));
    if (file?.path) await OpenFileUtil.openFile(file.path);
    else if (file) ToastUtil.show('打开文件失败,请重试~');
  }
}

function openPanorama(url: string) {
  const bar = { appBar: true, statusBar: true, isDarkTheme: true, title: '全景图详情' };
  return VeskWebView.enter({ url, ...bar, isPanorama: false });
}
