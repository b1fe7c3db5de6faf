/*
 * Describes the members of a group chat: a shared map of fields, a member record built from it
 * whose getters sort members by `type`, and a separate profile that carries a list of roles.
 */
import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';

/**
 * A plain map and not a record, so that a record can spread it and add fields of its own.
 */
export const MEMBER_FIELDS = {
  chatGroupId: int,
  createTime: int,
  delType: int,
  headImg: text,
  id: int,
  status: int,
  /** 1 is the customer, 2 a relative or friend of the customer. All other types are staff. */
  type: int,
  updateTime: int,
  userId: int,
  userName: text,
  supervisorPhone: text,
  imChatGroupId: text,
  tid: text,
};

export class GroupMemberResEntity extends record({
  ...MEMBER_FIELDS,
  relativeRelationType: int,
  relativeRelationName: text,
}) {
  get isOwner() {
    return this.type === 1;
  }

  /**
   * Without a `type` both getters are false, so negating this one also takes in members whose type
   * is unknown.
   */
  get isCustomerSide() {
    return this.isOwner || this.type === 2;
  }
}

export class Roles extends record({ jobName: text, intro: text }) {}

/** The profile of one member. */
export class GroupMemberInfoResEntity extends record({
  avatar: text,
  intro: text,
  jobName: text,
  jobType: int,
  joinTime: int,
  name: text,
  nickName: text,
  phone: text,
  supervisorId: int,
  supervisorName: text,
  type: int,
  userId: int,
  supervisorAvatar: text,
  customerId: int,
  supervisorNickName: text,
  supervisorPhone: text,
  customerRole: bool,
  employeeRole: bool,
  roles: optional(list(() => Roles)),
  tid: text,
  account: text,
}) {}
