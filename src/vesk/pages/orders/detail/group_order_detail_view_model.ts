import { clamp } from '@/platform/clamp';
import { ask } from '@/vesk_base/api/ask';
import { FileTypeUtil } from '@/vesk_base/file/file_type_util';
import { OpenFileUtil } from '@/vesk_base/file/open_file_util';
import { VeskDownloadUtil } from '@/vesk_base/file/vesk_download_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';
import { VeskIM } from '@/vesk_im/vesk_im';

import { OrderCancelApi } from '../../../api/orders/order_apis';
import { OrderDetailApi } from '../../../api/orders/order_detail_apis';
import { OrderStatus } from '../../../entity/orders/my_tab_order_info';
import type { AttachFiles, OrderDetailEntity } from '../../../entity/orders/order_detail_entity';
import { OrderOrigin } from '../../../event/orders/order_events';
import { documentName, suffixOfUrl } from '../../../utils/url_suffix';
import { Payment } from '../../../view_model/payment';
import { mayCancel, payOpenRecord } from '../order_actions';

const suffixOf = ({ fileUrl }: AttachFiles) => suffixOfUrl(fileUrl).toUpperCase();
const isPicture = (file: AttachFiles) => FileTypeUtil.isImageType(suffixOf(file)) || suffixOf(file) === 'BMP';
const isVideo = (file: AttachFiles) => FileTypeUtil.isVideoType(suffixOf(file));

/** Loads an order, and cancels or pays it. */
export class GroupOrderDetailViewModel extends SingleViewStateModel<OrderDetailEntity> {
  /** Opacity of the title in the app bar, from 0 to 1. */
  appBarOpacity = 0;

  /** One instance for all loads: it runs them one after another, so that the latest one also ends last. */
  private readonly detailApi = new OrderDetailApi();
  private cancelling: Promise<boolean> | null = null;

  constructor(readonly orderId: number) {
    super();
  }

  override initData() {
    // After loading, the content starts at its top, where the title in the app bar is invisible.
    this.appBarOpacity = 0;
    return super.initData();
  }

  protected override loadData() {
    return this.load();
  }

  private async load({ quiet = false } = {}) {
    const order = await this.answerOf(this.detailApi, { orderId: this.orderId }, { quiet });
    if (!order?.orderDetailVOS?.length) return null;
    Payment.noteShown([order]);
    return order;
  }

  /** Reloads in the background. Ignores a failure, because a phone that wakes up often has no network yet. */
  async reload() {
    const order = await this.load({ quiet: true }).catch(() => null);
    if (!order) return;
    this.data = order;
    this.setIdle();
  }

  setAppBarOpacity(opacity: number) {
    this.appBarOpacity = clamp(opacity, 0, 1);
    this.notifyListeners({ refreshVM: false });
  }

  /** Returns whether the order is cancelled, and tells the user if not. A second call joins the one that is running. */
  orderCancel(): Promise<boolean> {
    this.cancelling ??= this.cancel().finally(() => (this.cancelling = null));
    return this.cancelling;
  }

  private async cancel() {
    if (this.data && !mayCancel(this.data)) return false;
    const params = { orderStatus: String(OrderStatus.cancelled), id: this.orderId };
    if ((await ask(new OrderCancelApi(), params)).success) return true;
    // The order may be cancelled although the reply got lost, or it may have been paid or have expired meanwhile.
    await this.reload();
    return this.data?.orderStatus === OrderStatus.cancelled;
  }

  orderToPay() {
    const due = this.data?.orderPayRecordVO;
    if (due?.amount) payOpenRecord(OrderOrigin.orderDetail, due);
    else ToastUtil.showNegativeToast('订单异常');
  }

  /** True for files that are downloaded and opened by another app, since this one has no viewer for them. */
  isDownloadFile(file: AttachFiles) {
    return !isPicture(file) && !isVideo(file);
  }

  async openFile(file: AttachFiles): Promise<void> {
    const url = file.fileUrl ?? '';
    const fileName = documentName(file.fileName, url);
    if (isPicture(file)) return VeskIM.instance.enterPhotoPreview({ imgList: [url], index: 0 });
    if (isVideo(file)) return VeskIM.instance.enterVideoPreview(url);
    const path = await VeskDownloadUtil.instance.download(url, url, { fileName, modulePath: '订单详情' });
    if (this.disposed) return;
    if (path) void OpenFileUtil.openFile(path);
    else ToastUtil.show('打开文件失败,请重试~');
  }
}
