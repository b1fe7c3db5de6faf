import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';

export class RoleVOList extends record({ acceptStatus: int, id: int, name: text, type: int }) {}

/** What the server answers when a replay is counted as seen. Nothing of it is kept or shown. */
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
