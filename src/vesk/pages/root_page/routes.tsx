import { route } from '@/vesk_base/router/vesk_router';

import { SharePage } from '../share_page';
import { RootPage } from './root_page';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/root': Plain;
    '/sharePage': Plain;
  }
}

export const rootPageRoutes = [route('/root', () => <RootPage />), route('/sharePage', () => <SharePage />)];
