import type { ReactNode } from 'react';

/** The parameters of a web page. */
export interface VeskWebViewConfig {
  url: string;
  /** Shown until the page's own title is known. */
  title?: string;
  /** With `statusBar`: a full title bar instead of a strip in the page's colour. */
  appBar: boolean;
  /** False lets the page lie under the status bar too. */
  statusBar: boolean;
  /** For pages under the status bar: dark icons on it. */
  isDarkTheme?: boolean;
  categoryId?: string;
  /** The session, sent as a cookie to the pages of `domain` only. */
  token?: string;
  domain?: string;

  /** For a case that is shown as a panorama: its author, its texts for sharing, and the app's views over it. */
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
