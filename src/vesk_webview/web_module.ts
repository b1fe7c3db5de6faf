/** What the app passes to the web module. */
export interface WebModule {
  /** The address of the app's API. */
  apiUrl: string;
  /** The origins whose pages may receive the session and act for the user. */
  ownOrigins: readonly string[];
  /** The partner's shop, which identifies users by the session. Without a user `session` returns "". */
  shop: { domain: string; session: () => string };
  primaryColor: string;
  /** WeChat's payment pages refuse requests without the referrer that the merchant has registered. */
  payReferrer?: { host: string; referrer: string };

  onWebGoodsDetailsClick?(goodsId: number, caseId: number, options: { braskId: number }): void;
  onWebShareClick?(caseId: number, title: string, description: string, imageUrl: string, link: string): void;
  onWebShowCommentClick?(caseId: number, commentCount: number): void;
  onWebUserDetailsClick?(userId: number): void;
}

let current: WebModule | null = null;

export const hasWebModule = () => current !== null;

export function setWebModule(module: WebModule) {
  current = module;
}

export function webModule(): WebModule {
  if (!current) throw new Error('VeskWebView.init has not run');
  return current;
}
