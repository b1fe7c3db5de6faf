import { SpUtil } from '@/vesk_base/utils/sp_util';
import { webModule } from '@/vesk_webview/web_module';

import { Global } from '../config/global';
import { LoginEntity } from '../entity/login/login_entity';
import { UserViewModel } from '../view_model/user_view_model';
import { wireWeb } from './web_wiring';

test("a web page that opens during a logout does not get the user's session", async () => {
  await SpUtil.getInstance();
  await Global.saveUserAccount(LoginEntity.fromJson({ id: 1, accessToken: 'token' }));
  wireWeb();
  const { shop } = webModule();
  expect(shop.session()).toBe('token');
  jest.replaceProperty(UserViewModel.instance, 'loggedOut', true);
  expect(shop.session()).toBe('');
});
