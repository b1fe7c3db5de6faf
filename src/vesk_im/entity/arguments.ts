import type { RollLiveOnePageResEntity } from './roll_live_entity';

/** What the module's pages are opened with. What is missing is not known. */
export interface ChatArg {
  /** The platform's id of the group. */
  id?: number | null;
  /** The other person at the message service, or one of its special chats. */
  userID?: string | null;
  /** The group at the message service. */
  groupID?: string | null;
  showName?: string;
  type?: number | null;
  businessId?: number | null;
  businessType?: number | null;
  status?: number | null;
  serveName?: string | null;
  serveStatus?: number | null;
  hasConversation?: boolean;
  canSendMessage?: boolean;
  systemUserId?: number | null;
  c2cReplyApi?: boolean;
  /** Sent as soon as the chat has opened; so is `msgData`, as a custom message. */
  textData?: string;
  msgData?: Record<string, unknown>;
  /** A card that the chat shows above the input bar. */
  floatData?: { type: string; data: unknown };
  customerType?: number | null;
}

/** One of the chats that only tell something. */
export interface NoticeChatArg {
  showName: string;
  conversationId: string;
}

export interface ChatSettingArg {
  id: number | null;
  groupId: string | null;
}

export interface PersonalArg {
  /** Empty for a person outside of a group. */
  groupId: string;
  userId: string;
  canSendMessage: boolean;
}

export interface PrivateLiveArg {
  groupId: string | null;
  userId: string | null;
  hostTencentId: string | null;
  hostName: string | null;
  hostJobName: string | null;
  roomId: number;
  fromDialog: string;
  goBackPath: string;
}

export interface LiveEndArg {
  hostName: string;
  hostHeaderImg: string;
  goBackPath: string;
  hostJobName: string;
  type: number;
}

export interface VideoPreviewArg {
  url: string;
}

export interface SingleImagePreviewArg {
  pictureUrl: string;
}

export interface ImRtcSelectMemberArg {
  id: number | null;
  trcImCallType: string;
  groupId: string | null;
  gioCharId: string | null;
}

export interface ImRtcOTOCallArg {
  roomId: number;
  otherId: string;
  otherName: string | null;
  otherFaceUrl: string | null;
  /** For the analytics, as is `serviceId`. */
  charId?: string | null;
  serviceId?: string | null;
}

export interface RollLivePageArg {
  /** Where in the first page the feed begins. */
  index: number;
  onePageData: RollLiveOnePageResEntity;
  currentType: number | null;
  typeList: number[];
  fromRouteName: string;
}
