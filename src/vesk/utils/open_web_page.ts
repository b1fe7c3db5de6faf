import type { NextPageEvent } from '@/vesk_webview/event/web_events';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { ServerUrl } from '../config/server_url';

type Request = Pick<NextPageEvent, 'webUrl' | 'title' | 'isDarkTheme'>;

/** Opens a web page: `webUrl` is a path on the platform's site or a complete address. */
export function openWebPage({ webUrl, title, isDarkTheme }: Request) {
  const address = webUrl ?? '';
  return VeskWebView.enter({
    url: /^https?:/i.test(address) ? address : ServerUrl.instance.h5Url + address,
    appBar: true,
    statusBar: title !== null && title !== '',
    isDarkTheme,
  });
}

/** Opens the platform's terms of service under a title. */
export const openAgreement = (title: string) =>
  void VeskWebView.enter({
    url: `${ServerUrl.instance.h5Url}trv-protocol/protocol.html`,
    title,
    appBar: true,
    statusBar: true,
    isDarkTheme: true,
  });
