import { SpUtil } from '@/vesk_base/utils/sp_util';

import { LoginEntity } from '../entity/login/login_entity';
import { Global, PrivacyAgreementStatus } from './global';
import { settings } from './settings';

const { newUser, none, update } = PrivacyAgreementStatus;

beforeAll(() => SpUtil.getInstance());
beforeEach(() => SpUtil.clear());

test.each([
  { accepted: 0, legacy: false, status: newUser },
  { accepted: 0, legacy: true, status: update },
  { accepted: 2, legacy: false, status: update },
  { accepted: 3, legacy: false, status: none },
  { accepted: 4, legacy: false, status: none },
])(
  'consent to policy version $accepted (0: none), and to the old policy without versions: $legacy, gives $status',
  ({ accepted, legacy, status }) => {
    if (accepted) void Global.setAgreePrivacyAgreement(accepted);
    void SpUtil.putBool('is_agree_privacy_agreement', legacy);
    expect(Global.isAgreePrivacyAgreement()).toBe(status);
  },
);

test('a user is signed in only once the stored record has an id', async () => {
  const user = new LoginEntity();
  user.accessToken = 'token';
  await Global.saveUserAccount(user);
  expect(Global.isLoginUserAccount()).toBe(false);

  user.id = 7;
  await Global.saveUserAccount(user);
  expect(Global.isLoginUserAccount()).toBe(true);

  Global.updateUserSig('');
  Global.updateUserSig('signature');
  expect(Global.getLocalUserAccount()).toMatchObject({ id: 7, accessToken: 'token', userSign: 'signature' });
});

test.each(['{', '[]', '{"id":"7"}', '{"id":7,"roleVOList":{}}'])(
  'reads the malformed user record %s as null',
  async text => {
    await SpUtil.putString('loginUserInfo', text);
    expect(Global.getLocalUserAccount()).toBeNull();
  },
);

test('falls back to the built-in service number when the server sends none', async () => {
  await SpUtil.putString('common_config_info', '{"servicePhone":null}');
  expect(Global.getAPPConfigPhone()).toBe(settings.servicePhone);
});
