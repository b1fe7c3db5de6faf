import type { SendStoreData } from './entity/live/send_store_entity';

export interface RingTonePlayEntity {
  isPlay: boolean;
  /** `CALL`: the tone that the caller hears. `Accept`: the ringtone of the callee. Left out when `isPlay` is false. */
  ringType?: 'CALL' | 'Accept';
}

export interface LiveRoom {
  hostId: string | null;
  roomId: number | null;
}

/** The settings that depend on the environment. */
export interface ImSettings {
  /** All URLs end in "/". */
  apiUrl: string;
  h5Url: string;
  newH5Url: string;
  /** The host of the file storage, which can scale pictures down. */
  mediaHost: string;
  /** The base URL of the public live rooms' streams. */
  liveUrl: string;
  isDebug?: boolean;
  imAppId: number;
  trtcAppId: number;
  primaryColor: string;
}

/** Implemented by the app, because the message module must not import it. */
export interface ImCallbacks {
  /** Logs in to the message service if necessary. Resolves after the attempt, even if it has failed. */
  ensureLogin?(): Promise<void>;
  onUploadError?(type: string, message: string, origin: { code: string; imId: string | null }): void;
  /** Opens a web page. Resolves, when the page closes, with the result that it passes. */
  onWebViewUrlClick?(url: string, title: string, showAppBar: boolean): Promise<unknown>;
  onIMOrderDetailClick?(orderId: number): void;
  /** Whether the user may write quotations. */
  onIMQuotationClick?(): Promise<boolean>;
  onIMRtcRingCallBack?(ring: RingTonePlayEntity): void;
  onImSelectOrdersClick?(chatGroupId: number | null, userId: number | null): void;
  /** Sends the order into the chat. Resolves with whether that succeeded. */
  onSendOrderCallBack?(orderId: number, chatGroupId: number | null, userId: number | null): Promise<boolean>;
  onImStoreDetailClick?(productId: number, room: LiveRoom): void;
  onImBuyStoreClick?(product: SendStoreData, room: LiveRoom): void;
  onUserAvatarClick?(userId: number, options: { canSendMessage: boolean }): void;
  onCaseDetailClick?(caseId: number, contentType: number, showComment: boolean): void;
  onAdvertisingBannerClick?(linkId: string, linkTitle: string, linkUrl: string): void;
  onDesignerSettleClick?(applyId: number): void;
}
