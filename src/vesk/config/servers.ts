/** The platform's environments, with the codes that the team uses for them. */
export enum ServerConfig {
  development = 1002,
  staging = 2002,
  production = 3002,
}

/** For release builds. These domains are placeholders: replace them with the platform's own. */
const DOMAINS = {
  [ServerConfig.development]: 'development.terravo.example',
  [ServerConfig.staging]: 'staging.terravo.example',
  [ServerConfig.production]: 'terravo.example',
};

/** URLs end with "/"; the others are host names. */
const realServers = (domain: string) => ({
  appUrl: `https://app.${domain}/app/`,
  h5Url: `https://app.${domain}/static/`,
  newH5Url: `https://h5.${domain}/`,
  platformUrl: `https://platform.${domain}/api/`,
  /** The object storage. It also has to contain the images in `sandbox/media/menus`. */
  storageUrl: `https://storage.${domain}/`,
  /** The streams of the public live rooms. */
  liveUrl: `https://live.${domain}/`,
  /** The chat robot that reports failed requests to the team. */
  robotUrl: `https://robot.${domain}/`,
  shoppingMall: `mall.${domain}`,
  /** The Felizo brand's shop in the mall. */
  shopUrl: `https://mall.${domain}/`,
  /** The payment pages of WeChat. */
  payHost: `pay.${domain}`,
});

function sandboxServers({ origin, protocol, hostname, port }: URL) {
  /** Object storage, streams and robot are on the next port, so that they are foreign hosts, as in production. */
  const neighbour = `${protocol}//${hostname}:${Number(port || 80) + 1}/`;
  /** "mall.localhost" leads to this machine, which gives the mall a host of its own, as in production. */
  const isThisMachine = ['localhost', '127.0.0.1'].includes(hostname);
  const shoppingMall = isThisMachine ? 'mall.localhost' : hostname;
  return {
    appUrl: `${origin}/app/`,
    h5Url: `${origin}/static/`,
    newH5Url: `${origin}/h5/`,
    platformUrl: `${origin}/api/`,
    storageUrl: `${neighbour}storage/`,
    liveUrl: `${neighbour}live/`,
    robotUrl: `${neighbour}robot/`,
    shoppingMall,
    shopUrl: `${protocol}//${shoppingMall}:${port}/static/mall.html`,
    payHost: 'pay.localhost',
  };
}

/** The sandbox's address. In a browser it is the page's own origin; release builds for phones have none. */
const sandbox = process.env.EXPO_PUBLIC_SANDBOX || globalThis.location?.origin;

export const serversOf = (environment: ServerConfig) =>
  sandbox ? sandboxServers(new URL(sandbox)) : realServers(DOMAINS[environment]);

/** The addresses for faked SDKs, whose servers exist only in the sandbox. */
const played = (path: string) => (sandbox ? new URL(path, sandbox).href : '');

export const fakeServers = {
  /** The message service. */
  imUrl: played('/im'),
  /** The rooms of calls and live streams. */
  rtcUrl: played('/rtc'),
  captchaUrl: played('/captcha/'),
  /** The server of the sign-in SDK. */
  loginUrl: played('/zentro/'),
  /** WeChat's payments. */
  weChatUrl: played('/wechat/'),
  /** The cameras' cloud. */
  cameraUrl: played('/camera/'),
};
