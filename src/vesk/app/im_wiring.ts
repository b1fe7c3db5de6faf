import { createElement } from 'react';

import { LoginStatusEnum } from '@/easy_im/entity/connection_entity';
import { LogUtil } from '@/platform/log_util';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { NewUserSigEvent, VeskIMPop2RootEvent } from '@/vesk_im/event/channel_event';
import type { LiveRoom, SendStoreData } from '@/vesk_im/im_host';
import { AppImClient } from '@/vesk_im/utils/im/app_im_client';
import { Role, VeskIM } from '@/vesk_im/vesk_im';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { ShareOrderCardApi } from '../api/share_order_card_api';
import { Global } from '../config/global';
import { HtmlRoute } from '../config/html_route';
import { ServerUrl } from '../config/server_url';
import { settings } from '../config/settings';
import { DefaultProperties } from '../entity/product_sku_entity';
import { LoginSuccessEvent } from '../event/session_events';
import { NotBuiltPage } from '../pages/not_built/not_built_page';
import { AppColors } from '../res/theme/app_colors';
import type { ShopTogetherArg } from '../router/route_args';
import { openCase } from '../utils/open_case';
import { openProfile } from '../utils/open_profile';
import { openWebPage } from '../utils/open_web_page';
import { RingTonePlayUtil } from '../utils/ring_tone_play_util';
import { UploadErrorLogUtil } from '../utils/upload_error_log_util';
import { UserViewModel } from '../view_model/user_view_model';

const open = (path: string, params: object) => void NavigatorUtils.push(path, { params });

/** Tells the shop that a product was offered in a live room. */
const originOf = ({ roomId, hostId }: LiveRoom) => `1|${roomId}|${hostId}|`;

const checkoutArg = (product: SendStoreData, room: LiveRoom): ShopTogetherArg => ({
  categoryTypeId: product.categoryTypeId ?? 0,
  properties: DefaultProperties.listFrom(product.defaultProperties?.map(it => it.toJson()) ?? []),
  imageUrl: product.imageUrl ?? '',
  name: product.fullName ?? '',
  unitName: product.unitName ?? '',
  price: product.price ?? 0,
  deposit: product.deposit ?? 0,
  number: product.minimumOrderQuantity ?? 1,
  productId: String(product.id),
  minimumOrderQuantity: product.minimumOrderQuantity ?? 1,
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
    imAppId: settings.imAppId,
    trtcAppId: settings.imAppId,
    primaryColor: AppColors.theme,
    buildNotBuilt: title => createElement(NotBuiltPage, { title }),

    onUploadError: (type, message, origin) => void UploadErrorLogUtil.uploadLog(type, message, origin),
    onWebViewUrlClick(url, title, appBar) {
      const isOwn = url.includes(h5Url) || url.includes(newH5Url);
      void VeskWebView.enter({ url, title, appBar, statusBar: appBar || !isOwn, isDarkTheme: true });
    },
    onIMOrderDetailClick: orderId => open('/myBuyingOrderDetail', { orderId }),
    onImStoreDetailClick(productId, { roomId, hostId }) {
      const url = h5Url + HtmlRoute.getProductDetail(productId, { origin: originOf({ roomId, hostId }) });
      void VeskWebView.enter({ url, appBar: false, statusBar: false, isDarkTheme: true });
    },
    onImBuyStoreClick: (product, room) => open('/shopTogether', checkoutArg(product, room)),
    onSendOrderCallBack: sendOrder,
    onIMRtcRingCallBack: ring => RingTonePlayUtil.ringtoneCallBack(ring),
    onUserAvatarClick: openProfile,
    onCaseDetailClick: (caseId, contentType, showComment) => void openCase(caseId, contentType, showComment),
    onAdvertisingBannerClick(_, title, webUrl) {
      if (webUrl) void openWebPage({ webUrl, title, isDarkTheme: true });
    },
    onDesignerSettleClick: applyId => open('/designerSettlePage', { applyId }),
  });

  const bus = VeskApplication.eventBus;
  bus.on(LoginSuccessEvent, () => {
    login = loginIm().catch(error => LogUtil.e(error));
  });
  bus.on(NewUserSigEvent, ({ userSig }) => Global.updateUserSig(userSig));
  bus.on(VeskIMPop2RootEvent, () => NavigatorUtils.popUntil('/root'));
  const hasStatus = async (status: LoginStatusEnum) =>
    (await AppImClient.instance.loginManager.getLoginStatus()) === status;
  UserViewModel.instance.chats = {
    isOnline: () => hasStatus(LoginStatusEnum.Logined),
    async resume() {
      // The sign-in that is on its way may succeed.
      await login;
      const isLost = () => hasStatus(LoginStatusEnum.Logout);
      if (await isLost().catch(() => false)) await (login = loginIm().catch(error => LogUtil.e(error)));
    },
    async end() {
      if (!session) return;
      session = null;
      await VeskIM.instance.logoutIM();
    },
  };
}

let hasStarted = false;
/** Stands for the user's time with the message service, from before she is signed in there. */
let session: object | null = null;
let login: Promise<unknown> = Promise.resolve();

/** Shows an order in a chat; false when the server refuses, of which the user reads. */
async function sendOrder(orderId: number, chatGroupId: number | null, userId: number | null) {
  const { success, message } = await new ShareOrderCardApi().start({
    orderIdList: [orderId],
    chatGroupId,
    userId,
  });
  if (success) ToastUtil.showPositiveToast('发送成功');
  else ToastUtil.showNegativeToast(message);
  return success;
}

/** Starts the SDK, which may talk to its servers then: not before the user has consented. */
export async function startIm() {
  hasStarted ||= await VeskIM.instance.initIMSDK(Role.customer);
}

async function loginIm() {
  const user = Global.getLocalUserAccount();
  if (!user) return;
  const { id: userId, tid, userSign: userSig, name: nickName, avatar: faceUrl } = user;
  VeskIM.instance.setVeskIMUser({ userId, tid, userSig, nickName, faceUrl, roleTypeList: [0] });
  const own = (session = {});
  await startIm();
  if (session === own) await VeskIM.instance.loginIM();
}
