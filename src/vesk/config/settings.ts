import { fakeServers, ServerConfig, serversOf } from './servers';

const currentServerConfig: ServerConfig =
  Number(process.env.EXPO_PUBLIC_SERVER_CONFIG) || ServerConfig.production;

export const isProduction = currentServerConfig === ServerConfig.production;

/** In development builds, `?role=staff` in the address shows the chats as in the staff's app. */
export const isStaffApp =
  process.env.EXPO_PUBLIC_DEV === '1' && /[?&]role=staff(&|$)/.test(globalThis.location?.search ?? '');

const { payHost, ...servers } = serversOf(currentServerConfig);
const below = (path: string) => new URL(path, servers.appUrl).href;

/** All values that depend on the deployment: addresses, ids and keys of SDKs, phone numbers. */
export const settings = {
  ...servers,
  ...fakeServers,
  robotToken: isProduction ? '5b1e0c7a94d2f8361e7ab05c49d3f62817c0ae5d9b24f6831fa7c2e05d6b9438' : null,

  servicePhone: '123123123123',
  appStoreId: '1500000000',
  appStoreLookupUrl: 'https://itunes.apple.com/cn/',
  productCategoryId: '1001',
  /** The downloads of the desktop program for service providers, which new designers install. */
  providerClient: { mac: below('/download/provider.dmg'), windows: below('/download/provider.exe') },
  /** The host of WeChat's payment pages, and the referrer that the merchant has registered there. */
  payReferrer: { host: payHost, referrer: below('/') },

  imAppId: { 1002: 1400000001, 2002: 1400000002, 3002: 1400000003 }[currentServerConfig],
  ezvizAppKey: isProduction ? '7c1f0a95e2d84b36a9f0c57e1d2b4863' : '0d9e4b7a1c6f48529be3d07f5a8c2164',
  /** The app's ids at WeChat, QQ and Weibo. */
  share: {
    wechatAppId: 'wx6f2c9a10d4b87e35',
    qqAppId: '101900000',
    weiboAppKey: '2900000000',
    universalLink: below('/link/'),
  },
  /** The app's ids at the crash reporting service. */
  crashReporter: { android: 'b7e04f1c92', ios: '3ad61f80c5' },
  push: {
    jpushAppKey: '6f45971923fea43c6f6e07ae',
    jpushChannel: 'theChannel',
    jpushProduction: true,
    jpushProductionDebug: false,
    xmAppId: '4810363016334707951',
    xmAppKey: '5187438693566',
    oppoKey: '0b95fa216b6358bf909f52fe8a34d774',
    oppoSecret: 'e421c171be0d42356a94466bdc96d6f8',
    meizuAppId: '440997',
    meizuAppKey: '37b2b011f6c714e6a5d3c42fef002cfe',
  },
  login: {
    appId: isProduction ? '3C8E0B4A7D61F2950E4B8C3A1D7F6E02' : 'B1E46F0C2A9D83775C0E1B6F4A2D9C38',
    certificate: isProduction ? 'assets/1617281469143.der' : 'assets/1617257169379.der',
  },
};
