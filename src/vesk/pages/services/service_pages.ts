import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { HtmlRoute } from '../../config/html_route';
import type { MineServeBean } from './mine_serve_bean';

// Opens the pages behind the controls of a service's card. The web pages get the session through the JavaScript bridge.

export function openServiceDetail({ entity: { id, type } }: MineServeBean) {
  const url = HtmlRoute.getServiceDetailPage(id ?? '', type ?? 0);
  void VeskWebView.enter({ url, appBar: false, statusBar: false, isDarkTheme: false });
}

/** Opens the page on which the user writes or reads the evaluation. */
export function openServiceComment({ entity: { id, type } }: MineServeBean) {
  const url = HtmlRoute.getServiceCommentPage(id ?? '', type ?? 0);
  void VeskWebView.enter({ url, appBar: false, statusBar: false, isDarkTheme: true });
}

export function openServiceHelp({ entity, isWorkerService, getServiceId }: MineServeBean) {
  const url = `${HtmlRoute.h5Url}${entity.helpUrl}?type=1${isWorkerService ? `&id=${getServiceId}` : ''}`;
  void VeskWebView.enter({
    url,
    title: entity.helpName ?? '',
    appBar: true,
    statusBar: true,
    isDarkTheme: true,
  });
}

export function openServiceProgress({ entity: { id }, imGroupId }: MineServeBean) {
  if (id !== null) void NavigatorUtils.push('/buildProgressPage', { params: { imGroupId, recordId: id } });
}
