/** What the app hands to the web module. */
export interface WebModule {
  /** The address of the app's API. */
  apiUrl: string;
  /** Whose pages may see the session and act for the user. */
  ownOrigins: readonly string[];
  /** The partner's shop, which knows its visitors by the session; the text is empty without a user. */
  shop: { domain: string; session: () => string };
  primaryColor: string;
  /** What the merchant has registered with the payment pages of WeChat; without it they refuse. */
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
