import { any, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

import { DeviceResEntity } from '../cameras/device_res_entity';
import { ButlerChatGroup, GroupMemberList, ServeChatGroup } from './service_chat_groups';

/** One stage of a service. */
export class Stages extends record({
  id: int,
  recordId: int,
  stage: int,
  stageName: text,
  startTime: int,
  endTime: int,
  serviceTime: int,
  /** 1 in progress, 2 completed, otherwise not started. */
  status: int,
}) {}

/** Both are -1 for a service without stages. */
class Extra extends record({
  stageTotal: int,
  stageCompleteTotal: int,
}) {}

/** The customer's rating, from 0 to 5 stars. */
class Comment extends record({
  id: int,
  rank: int,
}) {}

/** A service that the user has bought. */
export class ServiceResEntity extends record({
  id: int,
  /** 14 worker, 16 material; all others count as design. */
  type: int,
  startTime: int,
  companyId: int,
  p: any,
  /** 2 means finished. */
  status: int,
  token: text,
  referType: int,
  stages: optional(list(() => Stages)),
  equipments: optional(list(() => DeviceResEntity)),
  activeStage: int,
  goodsName: text,
  orderId: int,
  estateId: int,
  orderNo: text,
  /** Null or 0 until a staff member is assigned to the service. */
  servicerId: int,
  customerId: int,
  butlerId: int,
  createTime: int,
  score: int,
  goodsId: int,
  endTimeFormat: text,
  reportUrl: text,
  /** A path on the platform's web site. */
  helpUrl: text,
  helpName: text,
  estateName: text,
  butlerAvatar: text,
  priceTypeName: text,
  creatorId: int,
  statusName: text,
  servicerAvatar: text,
  butlerChatGroup: optional(one(() => ButlerChatGroup)),
  appointmentStartTime: text,
  chargePerson: optional(one(() => GroupMemberList)),
  serveChatGroup: optional(one(() => ServeChatGroup)),
  helpIcon: text,
  icon: text,
  comment: optional(one(() => Comment)),
  extra: optional(one(() => Extra)),
  workerTypeName: list(text),
  imgList: list(text),
  servicerNickName: text,
  butlerNickName: text,
}) {}

/** A page of the user's services. */
export class ServiceNewResultEntity extends record({
  end: int,
  list: optional(list(() => ServiceResEntity)),
  page: int,
  rows: int,
  start: int,
  totalPage: int,
  totalRow: int,
}) {}
