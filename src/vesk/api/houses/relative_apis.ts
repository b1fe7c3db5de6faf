import { HttpMethod } from '@/wexa_http/options';

import {
  CheckRegisterPhoneResEntity,
  FriendRelationListEntity,
  FriendRelationTypeEntity,
} from '../../entity/houses/relative_entities';
import { BaseApi } from '../base_api';

export class DigitalFriendListApi extends BaseApi<FriendRelationListEntity[], { estateId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'relative/listByEstateId';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? FriendRelationListEntity.listFrom(data) : [];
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

/** Answers nothing for a number without an account. */
export class CustomerCheckPhoneApi extends BaseApi<CheckRegisterPhoneResEntity, { phone: string }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'customer/checkPhone';
  }
  override onExtractResult(data: unknown) {
    return CheckRegisterPhoneResEntity.fromJson(data);
  }
}

export class DigitalFriendRelationTypeApi extends BaseApi<FriendRelationTypeEntity[]> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'relative/listRelationType';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? FriendRelationTypeEntity.listFrom(data) : [];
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
