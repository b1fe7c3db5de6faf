import type { ChatArg } from '@/vesk_im/entity/arguments';
import type { VeskWebViewConfig } from '@/vesk_webview/vesk_web_view_config';

/**
 * An example argument for each page that takes one, by the page's route, so that tools and the address `#/route`
 * can open it directly.
 */
export const args: Record<string, object> = {
  '/webview/home': {
    url: '{platform}static/bridge.html',
    appBar: true,
    statusBar: true,
  } satisfies VeskWebViewConfig,
  '/im/chat': {
    userID: 'brask_3001',
    showName: '林屿',
    hasConversation: true,
    canSendMessage: true,
  } satisfies ChatArg,
};
