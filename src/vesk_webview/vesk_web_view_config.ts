import type { ReactNode } from 'react';

/** The parameters of a web page. */
export interface VeskWebViewConfig {
  url: string;
  /** Shown until the page's own title is known. */
  title?: string;
  /** True: a full title bar. False: only a strip in the page's colour. No effect if `statusBar` is false. */
  appBar: boolean;
  /** True: the web page begins below the app's bar. False: there is no bar, and it extends under the status bar. */
  statusBar: boolean;
  /** True, the default, for dark icons in the status bar. No effect if `statusBar` is true. */
  isDarkTheme?: boolean;
  categoryId?: string;
  /** The session, sent as a cookie to the pages of `domain` only. */
  token?: string;
  domain?: string;

  /** True for a case that is shown as a panorama. The fields below are only for such a case. */
  isPanorama?: boolean;
  caseId?: number;
  userId?: number;
  userImage?: string;
  textNum?: number;
  showComment?: boolean;
  panoTitle?: string;
  shareDesc?: string;
  shareImageUrl?: string;
  shareLinks?: string;
  likeCommentWidget?: ReactNode;
  viewCountWidget?: ReactNode;
}
