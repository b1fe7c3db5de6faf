import { route } from '@/vesk_base/router/vesk_router';

import { DesignPage } from './design_home/design_page';
import { LiveListPage } from './live_list/live_list_page';

export interface LiveListArg {
  /** Type of the tab that shows first; -1 for all types. */
  liveType: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    'live/liveList': { arg: LiveListArg | null };
    '/designProductList': Plain;
  }
}

export const homeRoutes = [
  route('live/liveList', arg => <LiveListPage arg={arg} />),
  route('/designProductList', () => <DesignPage />),
];
