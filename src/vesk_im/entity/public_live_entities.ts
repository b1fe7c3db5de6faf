import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';

/** The kinds of messages that a room's history tells of. */
export const msgTypeText = 1;
export const msgTypeImg = 2;

/** A message that was written in a public live room before the user came. */
export class PublicLiveChatHistoryEntity extends record({
  /** For a picture its address. */
  content: text,
  fromUserAvatar: text,
  fromUserId: int,
  fromUserName: text,
  seq: int,
  type: int,
  fromAnchorId: text,
}) {}

export class RoleVOList extends record({ acceptStatus: int, id: int, name: text, type: int }) {}

/** What the counter of a replay's views answers: who has been counted. */
export class StatisticsWatchDataEntity extends record({
  accessToken: text,
  address: text,
  appClientType: int,
  appId: int,
  avatar: text,
  cityId: int,
  companyId: int,
  deleted: bool,
  description: text,
  employeeJpushId: text,
  certifyStatus: bool,
  id: int,
  jpushId: text,
  account: text,
  name: text,
  phone: text,
  provinceId: int,
  refreshToken: text,
  roleVOList: optional(list(() => RoleVOList)),
  sex: int,
  tid: text,
  userSign: text,
  userType: int,
  bgImage: text,
}) {}
