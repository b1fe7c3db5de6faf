import { type ConversationEntity, ConversationTypeEnum } from '@/easy_im/entity/conversation_entity';
import type { GroupInfoEntity } from '@/easy_im/entity/group_entity';
import { bool, type Field, int, list, optional, record, text } from '@/vesk_base/entity/record';

import { BusinessType } from '../../config/vesk_im_config';
import { imContext } from '../../im_context';
import { bareIdOf, PLATFORM } from '../../utils/person_ids';
import { ConversationMemberEntity } from './chat_group_entities';

/** The names of the accounts that send notices, for customers and for the staff. */
const NOTICES: Record<string, [customer: string | null, staff: string]> = {
  administrator: ['系统消息', '服务通知'],
  serveGrabOrder: [null, '抢单通知'],
  intentionUser: [null, '意向用户通知'],
  commentAndReply: ['评论与回复', '评论与回复'],
  collectionAndLike: ['获赞与收藏', '获赞与收藏'],
};

/** In a group's row, `userId` is a number: the owner's id. Drop it, or the row would look like a private chat. */
const personId: Field<string | null> = {
  read: value => (typeof value === 'number' ? null : text.read(value)),
  write: value => value,
};

/** One row of a list of chats: a group, a person, or an account that only sends notices. */
export class ChatConversationEntity extends record({
  id: int,
  name: text,
  introduction: text,
  notification: text,
  type: int,
  /** 0 and 2 closed, 1 open. */
  status: int,
  /** 1 has begun, 2 has ended, 3 was cancelled. */
  serveStatus: int,
  businessId: int,
  businessType: int as Field<BusinessType>,
  imGroupId: text,
  roomId: int,
  defaultText: text,
  firstOpenTime: int,
  workStartTime: int,
  workEndTime: int,
  unWorked: bool,
  unWorkTimeTip: text,
  currentTime: int,
  updateTime: int,
  createTime: int,
  userId: personId,
  userName: text,
  faceUrl: text,
  categoryId: int,
  categoryName: text,
  estateId: int,
  recordId: int,
  remindType: int,
  serveName: text,
  serviceStage: int,
  serviceStageName: text,
  serviceStageTime: int,
  reservationTime: int,
  isDeleted: bool,
  servicerId: int,
  /** The service's state as the staff sees it. */
  outerStatus: int,
  statusName: text,
  hasEquipment: bool,
  customerType: int,
  groupFaceUrl: text,
  systemUserId: int,
  groupMemberList: optional(list(() => ConversationMemberEntity)),
  /** Timestamp in milliseconds: the customer has been waiting for an answer since then. */
  unReplyTime: int,
}) {
  /** The data of the message service about the chat, if there is any. */
  conversation: ConversationEntity | null = null;
  /** The SDK's data about the group. Loaded only in the staff's app. */
  groupInfo: GroupInfoEntity | null = null;

  get isC2C() {
    return this.userId !== null || this.conversation?.type === ConversationTypeEnum.C2C;
  }

  get isGroup() {
    return !this.isC2C && (this.imGroupId !== null || this.conversation?.type === ConversationTypeEnum.Group);
  }

  get isSystemNotice() {
    return this.userId === PLATFORM;
  }

  /** True for the row into which a list folds all private chats. */
  get isPrivateChatPolymerization() {
    return this.userId === 'privateChatPolymerization';
  }

  get showName(): string {
    if (this.isPrivateChatPolymerization) return '私聊';
    return this.specialName ?? (this.isC2C ? this.userName : this.conversation?.showName) ?? '';
  }

  private get specialName(): string | null {
    const { isUserApp, isServiceApp } = imContext;
    if (!isUserApp && !isServiceApp) return null;
    if (this.isC2C) {
      const { userId } = this;
      return userId !== null && Object.hasOwn(NOTICES, userId) ? NOTICES[userId]![isUserApp ? 0 : 1] : null;
    }
    if (!this.isGroup) return null;
    if (this.businessType === BusinessType.service)
      return isUserApp
        ? this.conversation?.showName || this.name || null
        : this.groupInfo?.introduction || this.introduction || null;
    if (this.businessType !== BusinessType.customerService) return null;
    if (isUserApp) return '在线客服';
    const { owner } = this;
    return owner && (owner.nickName ?? owner.userName ?? '');
  }

  private get owner() {
    return this.groupMemberList?.find(it => it.isOwner) ?? null;
  }

  get userAvatar() {
    return this.owner?.headImg ?? null;
  }

  /** Whether the user may write in this chat. */
  get canSendMessage(): boolean {
    if (this.isC2C) return !this.isSystemNotice;
    if (!this.isGroup) return false;
    return this.businessType === BusinessType.customerService || (this.status !== 0 && this.status !== 2);
  }

  /** Whether the staff sees how long the customer has been waiting. */
  get isShowCommunicationTimeout(): boolean {
    const lastMessage = this.conversation?.lastMessage;
    return (
      imContext.isServiceApp &&
      (this.businessType === BusinessType.service || this.businessType === BusinessType.customerService) &&
      !!lastMessage &&
      !lastMessage.self &&
      !!this.unReplyTime
    );
  }

  /** Whether a message from the staff ends the customer's wait. Notices of the platform do not. */
  isResetUnReplyTime(senderId: string | null) {
    return !!senderId && senderId !== PLATFORM;
  }

  isOwnerOrRelativesAndFriends(userId: string | null): boolean {
    const id = bareIdOf(userId);
    return !!userId && !!this.groupMemberList?.some(it => String(it.userId) === id && it.isCustomerSide);
  }
}
