import type { SendStoreData } from './entity/live/send_store_entity';

export interface RingTonePlayEntity {
  isPlay: boolean;
  /** The caller's tone, or that of who is called; absent to stop. */
  ringType?: 'CALL' | 'Accept';
}

export interface LiveRoom {
  hostId: string | null;
  roomId: number | null;
}

/** What differs between two installations of the app. */
export interface ImSettings {
  /** The addresses end in "/". */
  apiUrl: string;
  h5Url: string;
  newH5Url: string;
  /** The storage that can make pictures smaller. */
  mediaHost: string;
  /** Where the streams of the public live rooms lie. */
  liveUrl: string;
  isDebug?: boolean;
  imAppId: number;
  trtcAppId: number;
  primaryColor: string;
}

/** What only the app around the module can do. */
export interface ImCallbacks {
  /** The user wants the chats. Completes when she is signed in to the message service, or cannot be. */
  onChatsWanted?(): Promise<void>;
  onUploadError?(type: string, message: string, origin: { code: string; imId: string | null }): void;
  /** Completes with what the web page is closed with. */
  onWebViewUrlClick?(url: string, title: string, showAppBar: boolean): Promise<unknown>;
  onIMOrderDetailClick?(orderId: number): void;
  /** Whether the user may write quotations. */
  onIMQuotationClick?(): Promise<boolean>;
  onIMRtcRingCallBack?(ring: RingTonePlayEntity): void;
  onImSelectOrdersClick?(chatGroupId: number | null, userId: number | null): void;
  /** Whether the order has been sent into the chat. */
  onSendOrderCallBack?(orderId: number, chatGroupId: number | null, userId: number | null): Promise<boolean>;
  onImStoreDetailClick?(productId: number, room: LiveRoom): void;
  onImBuyStoreClick?(product: SendStoreData, room: LiveRoom): void;
  onUserAvatarClick?(userId: number, options: { canSendMessage: boolean }): void;
  onCaseDetailClick?(caseId: number, contentType: number, showComment: boolean): void;
  onAdvertisingBannerClick?(linkId: string, linkTitle: string, linkUrl: string): void;
  onDesignerSettleClick?(applyId: number): void;
}
