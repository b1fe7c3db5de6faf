import type { ReactNode } from 'react';

/** What a web page is opened with. */
export interface VeskWebViewConfig {
  url: string;
  /** Shows until the page's own title is known. */
  title?: string;
  /** With `statusBar`: a full title bar instead of a strip in the page's colour. */
  appBar: boolean;
  /** False lets the page lie under the status bar too. */
  statusBar: boolean;
  /** For pages under the status bar: dark icons on it. */
  isDarkTheme?: boolean;
  categoryId?: string;
  /** The session, as a cookie for the pages of `domain` and of nobody else. */
  token?: string;
  domain?: string;

  /** A case as a panorama, with its author, its texts for sharing and the views laid over it. */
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
