import { bool, int, record, text } from '@/vesk_base/entity/record';

/** A member of a house's group of relatives, which includes the owner. */
export class FriendRelationListEntity extends record({
  customerId: int,
  estateId: int,
  /** The id of the membership. */
  id: int,
  isMe: bool,
  relativeAvatar: text,
  relativeName: text,
  /** The member's user id. */
  relativeBraskId: int,
  type: int,
  typeName: text,
  relativeNickName: text,
}) {
  get isOwner() {
    return this.type === 0;
  }
}

export class FriendRelationTypeEntity extends record({ name: text, type: int }) {}

/** The account behind a phone number. */
export class CheckRegisterPhoneResEntity extends record({ id: int, name: text, sex: int, phone: text }) {}
