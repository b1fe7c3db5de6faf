import { bool, int, list, optional, record, text } from './record';

class RoleVOList extends record({ acceptStatus: int, id: int, name: text, type: int }) {}

/** The fields of a signed-in user, as the platform sends them. */
export const ACCOUNT_FIELDS = {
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
  /** The user's id in the chat SDK, and the signature (`userSign`) to sign in there. */
  tid: text,
  userSign: text,
  userType: int,
  bgImage: text,
};
