import type { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { type MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { GroupTipsMessageNode, MessageElemTypeEnum, CustomMessageNode } from '@/easy_im/entity/message_node';
import { DateUtil } from '@/vesk_base/utils/date_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { CommunicationTimeoutType } from '../config/vesk_im_config';
import { describe } from '../entity/chat/message_types';
import { UpdateUnReplyTimeEvent } from '../event/conversation_event';
import { imContext } from '../im_context';
import { c2cId, groupId } from './conversation_ids';
import { CustomMessageUtil } from './custom_message_util';
import { groupTipsText } from './group_tips';
import { lastMessageOf } from './im/unsent_messages';

const MINUTE = 60_000;

/** Codes in a text. The rich text view colours the part that follows one of them. */
const MARKS = {
  [CommunicationTimeoutType.low]: '#CTL#',
  [CommunicationTimeoutType.middle]: '#CTM#',
  [CommunicationTimeoutType.high]: '#CTH#',
};

/** Whole minutes since a time in milliseconds. */
const minutesSince = (time: number) => Math.trunc((Date.now() - time) / MINUTE);

const levelOf = (minutes: number) => {
  if (minutes >= 60) return CommunicationTimeoutType.high;
  return minutes >= 30 ? CommunicationTimeoutType.middle : CommunicationTimeoutType.low;
};

const lastMessageTime = (conversation: ConversationEntity | null) =>
  (lastMessageOf(conversation)?.timestamp ?? 0) * 1000;

/** The time of the last message or draft. */
const lastChangeTime = (conversation: ConversationEntity | null) =>
  Math.max(lastMessageTime(conversation), (conversation?.draftTimestamp ?? 0) * 1000);

/** The texts of a chat in the lists of chats. */
export class ConversationUtil {
  static getConversationIdByGroupId = groupId;
  static getConversationIdByUserIdOrGroupId = (userId: string | null, group: string | null) =>
    userId === null ? groupId(group) : c2cId(userId);

  /** Fires an event with which the staff's lists update the customer's waiting time. */
  static updateConversationUnReplyTime(message: MessageEntity, { isWithdraw = false } = {}) {
    if (!imContext.isServiceApp || message.elemType === MessageElemTypeEnum.GroupTips) return;
    const { groupID, sender, timestamp } = message;
    VeskApplication.eventBus.fire(
      new UpdateUnReplyTimeEvent(groupID, isWithdraw, sender, (timestamp ?? 0) * 1000),
    );
  }

  static getCommunicationTimeoutType(
    conversation: ConversationEntity | null,
    enabled: boolean,
    unReplyTime: number | null,
  ): CommunicationTimeoutType {
    const time = unReplyTime ?? lastChangeTime(conversation);
    return enabled && time !== 0 ? levelOf(minutesSince(time)) : CommunicationTimeoutType.low;
  }

  /** How long the customer has been waiting for an answer, with the code of its colour. */
  static getConversationCommunicationTimeout(
    conversation: ConversationEntity | null,
    enabled: boolean,
    unReplyTime: number | null,
  ): string {
    const time = unReplyTime ?? lastMessageTime(conversation);
    const minutes = minutesSince(time);
    if (!enabled || time === 0 || minutes <= 0) return '';
    const hours = Math.floor(minutes / 60);
    let text = `${hours}小时${minutes % 60}分钟`;
    if (minutes <= 60) text = `${minutes}分钟`;
    else if (minutes > 99 * 60) text = '99小时+';
    return `${MARKS[levelOf(minutes)]}[${text}未回复] `;
  }

  static getConversationLastMessageShowTime(conversation: ConversationEntity | null): string {
    const time = lastChangeTime(conversation);
    if (time === 0) return '';
    const date = new Date(time);
    const now = new Date();
    if (DateUtil.isToday(time)) return DateUtil.formatDate(date, { format: 'HH:mm' });
    if (DateUtil.isYesterday(date, now)) return '昨天';
    return DateUtil.formatDate(date, { format: DateUtil.yearIsEqual(date, now) ? 'MM-dd' : 'yyyy-M-d' });
  }

  /** The preview of the last message or draft. */
  static getConversationLastMessageShowContent(
    conversation: ConversationEntity | null,
    { isPrivateChatFolder = false, showTimeout = false, unReplyTime = null as number | null } = {},
  ): string {
    if (!conversation) return '';
    const { draftText, groupID } = conversation;
    const message = lastMessageOf(conversation);
    const timeout = ConversationUtil.getConversationCommunicationTimeout(
      conversation,
      showTimeout,
      unReplyTime,
    );
    if (draftText && !isPrivateChatFolder) return withoutBareColons(timeout + draftText);
    if (!message) return '';

    const name = message.nickName ?? '';
    const actor = message.self ? '你' : `"${name}"`;
    if (message.status === MessageStatusEnum.LocalRevoked) return `${actor}撤回了一条消息`;
    if (message.status === MessageStatusEnum.HasDeleted) return `${actor}删除了一条消息`;

    const groupTimeout = groupID ? timeout : '';
    const sender = (groupID ? !message.self : isPrivateChatFolder) ? `${name}: ` : '';
    return withoutBareColons(lineOf(message, sender + groupTimeout, groupTimeout));
  }
}

/** Puts `sender` before messages that a user has written, and `timeout` before notices. */
function lineOf(message: MessageEntity, sender: string, timeout: string): string {
  const { node, note, elemType } = message;
  if (node instanceof GroupTipsMessageNode) return timeout + (groupTipsText(node) ?? '');
  if (elemType !== MessageElemTypeEnum.Custom) return sender + (note ?? '');
  if (!(node instanceof CustomMessageNode) || !node.data) return '';
  const content = CustomMessageUtil.read(message) ?? {};
  const known = describe(CustomMessageUtil.getCustomMessageType(content));
  if (known && 'name' in known && CustomMessageUtil.getCustomMessage(content))
    return `${sender}[${known.name}]`;
  return timeout + CustomMessageUtil.getCustomMessageContent(content);
}

/** Removes a text of colons only, which is all that an empty message from a sender without a name consists of. */
const withoutBareColons = (text: string) => (/^:(.*:)?$/s.test(text.trim()) ? '' : text);
