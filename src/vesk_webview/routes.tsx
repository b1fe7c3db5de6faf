/*
 * Declares the route `/webview/home`, which renders `VeskWebPage` with the pushed config, and
 * merges its argument and result types into the router's `Routes`.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { VeskWebPage } from './pages/vesk_web_page';
import type { VeskWebViewConfig } from './vesk_web_view_config';
import { webModule } from './web_module';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/webview/home': { arg: VeskWebViewConfig; result: unknown };
  }
}

export const webRoutes = [
  route('/webview/home', config => <VeskWebPage webConfig={config} />, {
    // A function, because this array is built on import, when `webModule()` may still throw.
    example: () => ({
      url: new URL('/static/bridge.html', webModule().apiUrl).href,
      appBar: true,
      statusBar: true,
    }),
  }),
];
