import { createElement } from 'react';

import { LoginStatusEnum } from '@/easy_im/entity/connection_entity';
import { LogUtil } from '@/platform/log_util';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { NewUserSigEvent, VeskIMPop2RootEvent } from '@/vesk_im/event/channel_event';
import { AppImClient } from '@/vesk_im/utils/im/app_im_client';
import { Role, VeskIM } from '@/vesk_im/vesk_im';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { Global } from '../config/global';
import { ServerUrl } from '../config/server_url';
import { settings } from '../config/settings';
import { LoginSuccessEvent } from '../event/session_events';
import { NotBuiltPage } from '../pages/not_built/not_built_page';
import { AppColors } from '../res/theme/app_colors';
import { openWebPage } from '../utils/open_web_page';
import { UploadErrorLogUtil } from '../utils/upload_error_log_util';
import { UserViewModel } from '../view_model/user_view_model';

const CASE_PAGES: Record<number, string> = { 0: '/commonVideoListPage', 2: '/casePictureDetailsPage' };

const open = (path: string, params: object) => void NavigatorUtils.push(path, { params });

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
      const origin = encodeURIComponent(`1|${roomId}|${hostId}|`);
      const url = `${h5Url}goods-details/index.html?sku_id=${productId}&originType=${origin}`;
      void VeskWebView.enter({ url, appBar: false, statusBar: false, isDarkTheme: true });
    },
    onImBuyStoreClick: (product, room) => open('/shopTogether', { product, ...room }),
    onUserAvatarClick(userId, { canSendMessage }) {
      void NavigatorUtils.push('/designerHomePage', {
        params: { userId, canSendMessage },
        popCondition: ({ arguments: it }) => (it as { userId?: number } | null)?.userId === userId,
      });
    },
    onCaseDetailClick(caseId, contentType, showComment) {
      const path = CASE_PAGES[contentType];
      if (path) open(path, { caseId, showComment });
    },
    onAdvertisingBannerClick(_, title, webUrl) {
      if (webUrl) void openWebPage({ webUrl, title, isDarkTheme: true });
    },
    onDesignerSettleClick: applyId => open('/designerSettlePage', { applyId }),
  });

  const bus = VeskApplication.eventBus;
  bus.on(LoginSuccessEvent, () => void loginIm().catch(error => LogUtil.e(error)));
  bus.on(NewUserSigEvent, ({ userSig }) => Global.updateUserSig(userSig));
  bus.on(VeskIMPop2RootEvent, () => NavigatorUtils.popUntil('/root'));
  UserViewModel.instance.chats = {
    isOnline: async () =>
      (await AppImClient.instance.loginManager.getLoginStatus()) === LoginStatusEnum.Logined,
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
