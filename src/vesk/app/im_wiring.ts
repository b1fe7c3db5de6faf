import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import type { SendStoreData } from '@/vesk_im/entity/live/send_store_entity';
import { NewUserSigEvent, VeskIMPop2RootEvent } from '@/vesk_im/event/channel_event';
import type { LiveRoom } from '@/vesk_im/im_host';
import { VeskIMRouter } from '@/vesk_im/router/vesk_im_router';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { Global } from '../config/global';
import { ServerUrl } from '../config/server_url';
import { settings } from '../config/settings';
import { DefaultProperties } from '../entity/checkout/product_sku_entity';
import type { ShopTogetherArg } from '../pages/checkout/routes';
import { sendShareOrderCard } from '../pages/orders/order_actions';
import { showOrderPicker } from '../pages/orders/picker/send_order_list_page';
import { openCaseById } from '../utils/open_case';
import { openProductPage } from '../utils/open_product_page';
import { openProfile } from '../utils/open_profile';
import { RingTonePlayUtil } from '../utils/ring_tone_play_util';
import { UploadErrorLogUtil } from '../utils/upload_error_log_util';
import { UserViewModel } from '../view_model/user_view_model';
import { imSession } from './im_session';

/** The origin that tells the shop in which live room a product was offered. */
const originOf = ({ roomId, hostId }: LiveRoom) => `1|${roomId}|${hostId}|`;

const checkoutArg = (product: SendStoreData, room: LiveRoom): ShopTogetherArg => ({
  categoryTypeId: product.categoryTypeId ?? 0,
  properties: DefaultProperties.listFrom(product.defaultProperties?.map(it => it.toJson()) ?? []),
  imageUrl: product.imageUrl ?? '',
  name: product.fullName ?? '',
  unitName: product.unitName ?? '',
  price: product.price ?? 0,
  deposit: product.deposit ?? 0,
  number: product.minimumOrderQuantity || 1,
  productId: String(product.id),
  minimumOrderQuantity: product.minimumOrderQuantity || 1,
  stepLength: product.stepLength || 1,
  origin: originOf(room),
  estateEntity: null,
});

/** Connects the message module to the app and to the user's session. */
export function wireIm() {
  const { appUrl, h5Url, newH5Url } = ServerUrl.instance;
  VeskIM.instance.init({
    apiUrl: appUrl,
    h5Url,
    newH5Url,
    mediaHost: new URL(settings.storageUrl).host,
    liveUrl: settings.liveUrl,
    imAppId: settings.imAppId,
    trtcAppId: settings.imAppId,
    primaryColor: AppColors.theme,

    ensureLogin: () => imSession.resume(),
    onUploadError: (type, message, origin) => void UploadErrorLogUtil.uploadLog(type, message, origin),
    onWebViewUrlClick(url, title, appBar) {
      const isOwn = url.startsWith(h5Url) || url.startsWith(newH5Url);
      return VeskWebView.enter({ url, title, appBar, statusBar: appBar || !isOwn, isDarkTheme: true });
    },
    onIMOrderDetailClick: orderId =>
      void NavigatorUtils.push('/myBuyingOrderDetail', { params: { orderId } }),
    onImStoreDetailClick(productId, { roomId, hostId }) {
      openProductPage(productId, { origin: originOf({ roomId, hostId }), appBar: false });
    },
    onImBuyStoreClick: (product, room) =>
      void NavigatorUtils.push('/shopTogether', { params: checkoutArg(product, room) }),
    onImSelectOrdersClick: (chatGroupId, userId) => void showOrderPicker({ chatGroupId, userId }),
    onSendOrderCallBack: (orderId, chatGroupId, userId) =>
      sendShareOrderCard([orderId], { chatGroupId, userId }),
    onIMRtcRingCallBack: ring => RingTonePlayUtil.ringtoneCallBack(ring),
    onUserAvatarClick: openProfile,
    onCaseDetailClick: (caseId, contentType, showComment) =>
      void openCaseById(caseId, contentType, showComment),
    onAdvertisingBannerClick(_, title, url) {
      if (url) void VeskWebView.enter({ url, title, appBar: true, statusBar: true });
    },
    onDesignerSettleClick: applyId =>
      void NavigatorUtils.push('/designerSettlePage', { params: { applyId } }),
  });
  VeskIMRouter.register();

  const bus = VeskApplication.eventBus;
  bus.on(NewUserSigEvent, ({ userSig }) => Global.updateUserSig(userSig));
  bus.on(VeskIMPop2RootEvent, () => NavigatorUtils.popUntil('/root'));
  imSession.follow();
  UserViewModel.instance.chats = imSession;
}
