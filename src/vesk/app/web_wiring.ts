import { AppColors } from '@/vesk_base/res/app_colors';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { Global } from '../config/global';
import { ServerUrl } from '../config/server_url';
import { settings } from '../config/settings';
import { KeyboardType } from '../event/comments/comment_events';
import { openCaseGoods } from '../pages/cases/open_case_goods';
import { showCommentSheet } from '../pages/comments/comment_sheet';
import { openProfile } from '../utils/open_profile';
import { UserViewModel } from '../view_model/user_view_model';
import { ShareWidget } from '../widgets/share/share_widget';

/** Connects the web module to the app. */
export function wireWeb() {
  const { appUrl, ownOrigins } = ServerUrl.instance;
  VeskWebView.init({
    apiUrl: appUrl,
    ownOrigins,
    shop: {
      domain: settings.shoppingMall,
      // Empty during a logout, when the user is still stored: a web page would keep the session for the next user.
      session: () => (UserViewModel.instance.isSignedIn && Global.getLocalUserAccount()?.accessToken) || '',
    },
    primaryColor: AppColors.theme,
    payReferrer: settings.payReferrer,

    onWebUserDetailsClick: userId => openProfile(userId, { canSendMessage: false }),
    onWebShowCommentClick: (caseId, commentCount) =>
      showCommentSheet(
        { caseId, commentCount, keyboardType: KeyboardType.VRKeyboard },
        { barrierColor: 'transparent' },
      ),
    onWebShareClick: (_caseId, title, description, image, link) =>
      ShareWidget.show(description, image, title, link),
    onWebGoodsDetailsClick: (goodsId, caseId, { braskId }) => openCaseGoods(goodsId, caseId, braskId),
  });
}
