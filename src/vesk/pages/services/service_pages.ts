import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { HtmlRoute } from '../../config/html_route';
import type { MineServeBean } from './mine_serve_bean';

// Where the cards of services lead. The web pages ask for the session through the bridge.

export function openServiceDetail({ entity: { id, type } }: MineServeBean) {
  const url = HtmlRoute.getServiceDetailPage(id ?? '', type ?? 0);
  void VeskWebView.enter({ url, appBar: false, statusBar: false, isDarkTheme: false });
}

/** To write the evaluation, or to read it. */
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
