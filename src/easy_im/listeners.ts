import { type Field, list, one, text } from '@/vesk_base/entity/record';

import { ConnectFailedEntity, SignalingInfoEntity } from './entity/connection_entity';
import { ConversationEntity } from './entity/conversation_entity';
import {
  GroupAttributeChangedEntity,
  GroupChangedEntity,
  GroupDismissedOrRecycledEntity,
  GroupMemberEnterEntity,
  GroupMemberInvitedOrKickedEntity,
  GroupMemberLeaveEntity,
} from './entity/group_entity';
import {
  MessageEntity,
  MessageProgressEntity,
  MessageReceiptEntity,
  MessageSendFailEntity,
} from './entity/message_entity';
import { UserEntity } from './entity/user_entity';

/** For callbacks that tell nothing more than their name. */
const nothing: Field<void> = { read: () => {}, write: () => null };

/** What the SDK reports: its callbacks by name, each with what comes along. */
export const callbacks = {
  connection: {
    onConnecting: nothing,
    onConnected: nothing,
    onConnectFailed: one(() => ConnectFailedEntity),
    /** Another device has signed in with the same account. */
    onKickedOffline: nothing,
    onUserSigExpired: nothing,
    onSelfInfoUpdated: one(() => UserEntity),
  },
  conversation: {
    onSyncServerStart: nothing,
    onSyncServerFinish: nothing,
    onSyncServerFailed: nothing,
    onNewConversation: list(() => ConversationEntity),
    onConversationChanged: list(() => ConversationEntity),
  },
  message: {
    onNewMessage: one(() => MessageEntity),
    onC2CReadReceipt: list(() => MessageReceiptEntity),
    /** With the message's id. */
    onMessageRevoked: text,
    onMessageSendSucc: one(() => MessageEntity),
    onMessageSendFail: one(() => MessageSendFailEntity),
    onMessageSendProgress: one(() => MessageProgressEntity),
    onDownloadProgress: one(() => MessageProgressEntity),
  },
  group: {
    onMemberEnter: one(() => GroupMemberEnterEntity),
    onMemberLeave: one(() => GroupMemberLeaveEntity),
    onMemberInvited: one(() => GroupMemberInvitedOrKickedEntity),
    onMemberKicked: one(() => GroupMemberInvitedOrKickedEntity),
    /** With the group's id. */
    onGroupCreated: text,
    onGroupDismissed: one(() => GroupDismissedOrRecycledEntity),
    onGroupRecycled: one(() => GroupDismissedOrRecycledEntity),
    onGroupInfoChanged: one(() => GroupChangedEntity),
    /** With the group's id. */
    onQuitFromGroup: text,
    onGroupAttributeChanged: one(() => GroupAttributeChangedEntity),
  },
  signaling: {
    onReceiveNewInvitation: one(() => SignalingInfoEntity),
  },
};

type Callbacks = typeof callbacks;

/** Hears those callbacks that it has an operation for. */
type Listener<Kind extends keyof Callbacks> = {
  [Name in keyof Callbacks[Kind]]?: (
    payload: Callbacks[Kind][Name] extends Field<infer T> ? T : never,
  ) => void;
};

export type ImConnectionListener = Listener<'connection'>;
export type ImConversationListener = Listener<'conversation'>;
export type ImMessageListener = Listener<'message'>;
export type ImGroupListener = Listener<'group'>;
export type ImSignalingListener = Listener<'signaling'>;
