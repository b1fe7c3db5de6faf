import { FileTypeUtil } from '@/vesk_base/file/file_type_util';
import { OpenFileUtil } from '@/vesk_base/file/open_file_util';
import { VeskDownloadUtil } from '@/vesk_base/file/vesk_download_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { DeliveryFileApi } from '../../../api/services/delivery_apis';
import type { DeliveryFileResEntity } from '../../../entity/services/delivery_file_res_entity';
import { documentName, suffixOfUrl } from '../../../utils/url_suffix';

/** The files of one type that a service has delivered. */
export class FileSubmitViewModel extends RefreshListViewStateModel<DeliveryFileResEntity> {
  fileType = 1;
  private readonly downloading = new Set<string>();

  constructor(private readonly recordId: number) {
    super();
  }

  changeFileType(fileType: number) {
    this.fileType = fileType;
    return this.initData();
  }

  protected override async loadData() {
    const { recordId, fileType } = this;
    return (await this.answerOf(new DeliveryFileApi(), { recordId, fileType })) ?? [];
  }

  /** Opens a file in the viewer for its type. Does nothing for a type without a viewer. */
  async openFile(file: DeliveryFileResEntity) {
    const url = file.fileUrl ?? '';
    const suffix = suffixOfUrl(file.fileUrl);
    if (file.accessUrl) {
      void VeskWebView.enter({
        url: file.accessUrl,
        title: '全景图详情',
        appBar: true,
        statusBar: true,
        isDarkTheme: true,
      });
    } else if (FileTypeUtil.isImageType(suffix)) {
      const imgList = this.list
        .filter(it => FileTypeUtil.isImageType(suffixOfUrl(it.fileUrl)))
        .map(it => it.fileUrl!);
      VeskIM.instance.enterPhotoPreview({ imgList, index: imgList.indexOf(url) });
    } else if (FileTypeUtil.isVideoType(suffix)) {
      VeskIM.instance.enterVideoPreview(url);
    } else if (FileTypeUtil.isDocType(suffix)) {
      await this.downloadFile(url, file.fileName);
    }
  }

  private async downloadFile(url: string, name: string | null) {
    if (this.downloading.has(url)) return;
    this.downloading.add(url);
    const fileName = documentName(name, url);
    const path = await VeskDownloadUtil.instance.download(url, url, { fileName, modulePath: '交付文件' });
    this.downloading.delete(url);
    if (this.disposed) return;
    if (path) await OpenFileUtil.openFile(path);
    else ToastUtil.show('打开文件失败,请重试~');
  }
}
