import { int, list, record, text } from '@/vesk_base/entity/record';

export enum LoginStatusEnum {
  Logined = 1,
  Logining,
  Logout,
}

export class ConnectFailedEntity extends record({ code: int, error: text }) {}

/** An invitation to something outside the chats, such as a call. */
export class SignalingInfoEntity extends record({
  inviteID: text,
  groupID: text,
  inviter: text,
  inviteeList: list(text),
  data: text,
}) {}
