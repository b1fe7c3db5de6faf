import { registerChannelHandler } from '@/platform/native/channel';

import { LoginManager } from './login_manager';

test("configures the login SDK with this app's settings", async () => {
  const invoke = jest.fn();
  registerChannelHandler('com.zentro.mcp.plugin/ZLoginPlugin', { invoke });
  LoginManager.initEnviriment();
  await Promise.resolve();
  expect(Object.entries(invoke.mock.calls[0][1])).toEqual([
    ['ctx', 'app-terravo|ver-v1.3.4|plt-iPhone|AppStore'],
    ['userAgentName', 'Terravo'],
    ['userAgentVersion', '1.3.4'],
    ['userAgentBigVersion', '1'],
    ['universalLinkWeiChat', null],
    ['universalLinkQQ', null],
    ['qqAppid', null],
    ['weixinAppid', null],
    ['isProductEnv', true],
    ['isEnableThirdLogin', false],
    ['isOpenPhoneMessageLogin', true],
    ['isOpenUserNameLogin', true],
    ['isOpenRegister', true],
    ['isShowZentroAccountTips', false],
    ['loginAppID', '3C8E0B4A7D61F2950E4B8C3A1D7F6E02'],
    ['loginCertPath', 'assets/assets/1617281469143.der'],
    ['invokeFrom', ''],
  ]);
});
