import { any, type Field, int, list, one, record, text } from '@/vesk_base/entity/record';

/** A group's public information, which non-members can read too. */
export class GroupInfoEntity extends record({
  groupID: text,
  /** "Public", "Work", "Meeting" … */
  groupType: text,
  groupName: text,
  notification: text,
  introduction: text,
  faceUrl: text,
  owner: text,
  memberCount: int,
  /** Custom key-value pairs that the group's owner has set. */
  customInfo: any as Field<Record<string, string>>,
}) {}

export class GroupMemberEntity extends record({
  userID: text,
  nickName: text,
  faceUrl: text,
  /** Seconds. */
  joinTime: int,
}) {}

/** One page of a group's members; `nextSeq` is 0 on the last one. */
export class GroupMemberPageEntity extends record({
  nextSeq: int,
  memberInfoList: list(() => GroupMemberEntity),
}) {}

export enum GroupChangedInfoTypeEnum {
  Name = 1,
  Introduction,
  Notification,
  FaceUrl,
  Owner,
  Custom,
}

/** One changed property of a group. */
export class GroupChangedInfoEntity extends record({
  type: int as Field<GroupChangedInfoTypeEnum>,
  /** Only for custom information. */
  key: text,
  value: text,
}) {}

export class GroupChangedEntity extends record({
  groupID: text,
  changInfo: list(() => GroupChangedInfoEntity),
}) {}

export class GroupMemberEnterEntity extends record({
  groupID: text,
  memberList: list(() => GroupMemberEntity),
}) {}

export class GroupMemberLeaveEntity extends record({
  groupID: text,
  member: one(() => GroupMemberEntity),
}) {}

export class GroupMemberInvitedOrKickedEntity extends record({
  groupID: text,
  opUser: one(() => GroupMemberEntity),
  memberList: list(() => GroupMemberEntity),
}) {}

export class GroupDismissedOrRecycledEntity extends record({
  groupID: text,
  opUser: one(() => GroupMemberEntity),
}) {}

export class GroupAttributeChangedEntity extends record({
  groupID: text,
  attributes: any as Field<Record<string, string>>,
}) {}
