import {
  CheckRegisterPhoneResEntity,
  FriendRelationListEntity,
  FriendRelationTypeEntity,
} from '../../entity/houses/relative_entities';
import { BaseApi, GetApi } from '../base_api';

export class DigitalFriendListApi extends GetApi<FriendRelationListEntity[], { estateId: number }> {
  override readonly row = FriendRelationListEntity;
  override apiMethod() {
    return 'relative/listByEstateId';
  }
}

export enum DeleteType {
  /** The owner removes a member. */
  remove = 1,
  /** A member leaves. */
  leave = 2,
}

export class DigitalFriendDeleteApi extends BaseApi<
  unknown,
  { relativeId: number; estateId: number; deleteType: DeleteType }
> {
  override apiMethod() {
    return 'relative/delete';
  }
}

/** Returns null for a phone number without an account. */
export class CustomerCheckPhoneApi extends GetApi<CheckRegisterPhoneResEntity, { phone: string }> {
  override readonly entity = CheckRegisterPhoneResEntity;
  override apiMethod() {
    return 'customer/checkPhone';
  }
}

export class DigitalFriendRelationTypeApi extends GetApi<FriendRelationTypeEntity[]> {
  override readonly row = FriendRelationTypeEntity;
  override apiMethod() {
    return 'relative/listRelationType';
  }
}

export class DigitalFriendAddApi extends BaseApi<
  unknown,
  { phone: string; customerId: number | null; estateId: number; relationType: number | null }
> {
  override apiMethod() {
    return 'relative/add';
  }
}
