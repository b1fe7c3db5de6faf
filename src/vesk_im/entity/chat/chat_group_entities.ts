import { bool, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

/** The `type` of a group's member: 1 is the customer, 2 a relative or friend of the customer, any other is staff. */
const OWNER = 1;

/** One person in a chat group. */
export class ConversationMemberEntity extends record({
  account: text,
  chatGroupId: int,
  imChatGroupId: text,
  createTime: int,
  delType: int,
  gender: int,
  genderName: text,
  tid: text,
  headImg: text,
  id: int,
  jobType: int,
  nickName: text,
  onlineStatus: int,
  personName: text,
  phone: text,
  remindType: int,
  status: int,
  type: int,
  typeName: text,
  updateTime: int,
  userId: int,
  userName: text,
}) {
  get isOwner() {
    return this.type === OWNER;
  }

  get isCustomerSide() {
    return this.isOwner || this.type === 2;
  }
}

/** The platform's data about a group. The message service has only its messages. */
export class ChatGroupBusinessDTOEntity extends record({
  id: int,
  name: text,
  introduction: text,
  notification: text,
  type: int,
  /** 1 open, 2 closed. */
  status: int,
  serveStatus: int,
  businessId: int,
  /** 1 a service, 2 the customer's chat with the customer service. */
  businessType: int,
  imGroupId: text,
  roomId: int,
  defaultText: text,
  firstOpenTime: int,
  workStartTime: int,
  workEndTime: int,
  originalStartTime: int,
  originalEndTime: int,
  unWorked: bool,
  unWorkTimeTip: text,
  currentTime: int,
  updateTime: int,
  createTime: int,
  customerType: int,
  faceUrl: text,
  userId: int,
  groupMemberList: optional(list(() => ConversationMemberEntity)),
}) {}

/** A chat in which only the platform writes. */
class Notice extends record({ chatId: text, chatName: text, chatFaceUrl: text }) {}

/** The chats of a customer, as the server sends them. */
export class ConversationResEntity extends record({
  chatGroupBusinessDTOList: optional(list(() => ChatGroupBusinessDTOEntity)),
  notice: optional(list(() => Notice)),
}) {}

/** One service that a member of the staff works on. */
export class ConversationServiceResEntity extends record({
  chatGroupBusinessDTO: one(() => ChatGroupBusinessDTOEntity),
  categoryId: int,
  categoryName: text,
  estateId: int,
  recordId: int,
  remindType: int,
  roomId: int,
  serveName: text,
  serviceStage: int,
  serviceStageName: text,
  serviceStageTime: int,
  reservationTime: int,
  isDeleted: bool,
  servicerId: int,
  status: int,
  statusName: text,
  hasEquipment: bool,
  unReplyTime: int,
}) {
  override toJson() {
    const { chatGroupBusinessDTO: _, ...json } = super.toJson();
    return json;
  }
}
