import { View } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

import { h, w } from '@/platform/screen';
import { VeskRouter } from '@/vesk_base/router/vesk_router';
import { showSheet } from '@/vesk_base/widgets/popups';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { HtmlRoute } from '../config/html_route';
import { ServerUrl } from '../config/server_url';
import { settings } from '../config/settings';
import { KeyboardType } from '../event/comments/comment_events';
import { AppColors } from '@/vesk_base/res/app_colors';
import { openProfile } from '../utils/open_profile';
import { ShareWidget } from '../widgets/share/share_widget';

const COMMENTS = '/videoCommentPage';

/** Connects the web module to the app. */
export function wireWeb() {
  const { appUrl, h5Url, ownHosts } = ServerUrl.instance;
  VeskWebView.init({
    apiUrl: appUrl,
    ownHosts: [...ownHosts],
    primaryColor: AppColors.theme,
    payReferrer: settings.payReferrer,

    onWebUserDetailsClick: userId => openProfile(userId, { canSendMessage: false }),
    onWebShowCommentClick: (caseId, commentCount) => void showComments(caseId, commentCount),
    onWebShareClick: (_caseId, title, description, image, link) =>
      ShareWidget.show(description, image, title, link),
    onWebGoodsDetailsClick(goodsId, caseId, { braskId }) {
      const url = h5Url + HtmlRoute.getProductDetail(goodsId, { origin: `4|${caseId}|||${braskId}` });
      void VeskWebView.enter({ url, appBar: true, statusBar: false, isDarkTheme: true });
    },
  });
}

/** The comments of a panorama, above it. */
function showComments(caseId: number, commentCount: number) {
  const params = { caseId, commentCount, keyboardType: KeyboardType.VRKeyboard };
  const page = VeskRouter.find(COMMENTS)?.({ name: COMMENTS, arguments: params });
  return showSheet(
    () => (
      <View
        style={{
          height: h(511) + (initialWindowMetrics?.insets.bottom ?? 0),
          borderTopLeftRadius: w(8),
          borderTopRightRadius: w(8),
          overflow: 'hidden',
          backgroundColor: AppColors.white,
        }}
      >
        {page}
      </View>
    ),
    { barrierColor: 'transparent' },
  );
}
