/*
 * Declares which SDK callbacks the app can receive and derives the listener types from the same
 * table, so a callback's name, parser and parameter type stay in step. `ImClient` flattens the
 * table into a map from callback name to group and field; an event is looked up there, its payload
 * is read by the field, and the result goes to the method of that name on the group's listeners.
 * Because that map is flat, a callback name may occur in only one group: a second entry would
 * replace the first. Each group's name plus `Listeners` also has to be an array in `ImClient`.
 */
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

/** For callbacks without a payload. */
const nothing: Field<void> = { read: () => {}, write: () => null };

/** The SDK's callbacks by listener type and name, each with the type of its payload. */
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
    /** The message's id. */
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
    /** The group's id. */
    onGroupCreated: text,
    onGroupDismissed: one(() => GroupDismissedOrRecycledEntity),
    onGroupRecycled: one(() => GroupDismissedOrRecycledEntity),
    onGroupInfoChanged: one(() => GroupChangedEntity),
    /** The group's id. */
    onQuitFromGroup: text,
    onGroupAttributeChanged: one(() => GroupAttributeChangedEntity),
  },
  signaling: {
    onReceiveNewInvitation: one(() => SignalingInfoEntity),
  },
};

/**
 * Taken from the table itself, so a new callback appears in its listener type without a second
 * declaration.
 */
type Callbacks = typeof callbacks;

/** An object with a method for each callback that it wants to receive. */
type Listener<Kind extends keyof Callbacks> = {
  /**
   * Each method is optional, and the dispatcher skips those that a listener lacks. The parameter
   * is whatever the field parses to: `onConnected` is a `Field<void>`, so its handler can be
   * written without a parameter.
   */
  [Name in keyof Callbacks[Kind]]?: (
    payload: Callbacks[Kind][Name] extends Field<infer T> ? T : never,
  ) => void;
};

export type ImConnectionListener = Listener<'connection'>;
export type ImConversationListener = Listener<'conversation'>;
export type ImMessageListener = Listener<'message'>;
export type ImGroupListener = Listener<'group'>;
export type ImSignalingListener = Listener<'signaling'>;
