import { route } from '@/vesk_base/router/vesk_router';

import { LoginCodePage } from './login_code_page';
import { LoginPasswordPage } from './login_password_page';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/loginCode': Plain;
    '/loginPassword': Plain;
  }
}

export const loginRoutes = [
  route('/loginCode', () => <LoginCodePage />),
  route('/loginPassword', () => <LoginPasswordPage />),
];
