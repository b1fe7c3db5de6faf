/** The environments of the platform, by the codes that the team knows them under. */
export enum ServerConfig {
  development = 1002,
  staging = 2002,
  production = 3002,
}

/** For builds that users get. None of these domains exists: whoever runs the platform writes its own here. */
const DOMAINS = {
  [ServerConfig.development]: 'development.terravo.example',
  [ServerConfig.staging]: 'staging.terravo.example',
  [ServerConfig.production]: 'terravo.example',
};

/** Most addresses end in "/". */
const realServers = (domain: string) => ({
  appUrl: `https://app.${domain}/app/`,
  h5Url: `https://app.${domain}/static/`,
  newH5Url: `https://h5.${domain}/`,
  platformUrl: `https://platform.${domain}/api/`,
  /** The object storage. The app looks there for the pictures of `sandbox/media/menus` too. */
  storageUrl: `https://storage.${domain}/`,
  /** The streams of the public live rooms. */
  liveUrl: `https://live.${domain}/`,
  /** The chat robot that hears of failed calls. */
  robotUrl: `https://robot.${domain}/`,
  shoppingMall: `mall.${domain}`,
  /** The shop of the Felizo brand there. */
  shopUrl: `https://mall.${domain}/`,
  /** The payment pages of WeChat. */
  payHost: `pay.${domain}`,
});

function sandboxServers({ origin, protocol, hostname, port }: URL) {
  /** Object storage and the report robot count as foreign hosts, so they answer on the next port. */
  const neighbour = `${protocol}//${hostname}:${Number(port || 80) + 1}/`;
  /** Names below "localhost" lead to this machine, so there the mall can have a host of its own. */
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

/** A browser has its page from the sandbox; a build for phones names it, or is for users. */
const sandbox = process.env.EXPO_PUBLIC_SANDBOX || globalThis.location?.origin;

export const serversOf = (environment: ServerConfig) =>
  sandbox ? sandboxServers(new URL(sandbox)) : realServers(DOMAINS[environment]);

/** What plays the vendors' SDKs talks to the sandbox alone. */
const played = (path: string) => (sandbox ? new URL(path, sandbox).href : '');

export const playedServers = {
  /** The message service. */
  imUrl: played('/im'),
  /** The rooms of calls and lives. */
  rtcUrl: played('/rtc'),
  captchaUrl: played('/captcha/'),
  /** The server of the sign-in SDK. */
  loginUrl: played('/zentro/'),
  /** WeChat's payments. */
  weChatUrl: played('/wechat/'),
  /** The cameras' cloud. */
  cameraUrl: played('/camera/'),
};
