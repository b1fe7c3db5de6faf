import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';

export class RoleVOList extends record({ acceptStatus: int, id: int, name: text, type: int }) {}

/** The signed-in user with the session. Without an `id` it is only a token that the server has yet to accept. */
export class LoginEntity extends record({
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
  /** The user's account in the chats, and its signature. */
  tid: text,
  userSign: text,
  userType: int,
  bgImage: text,
}) {}
