import type { GroupChangedInfoEntity } from '@/easy_im/entity/group_entity';

/** The customer's group with the customer service has been created. */
export class CustomerGroupCreatedEvent {
  constructor(readonly groupId: string) {}
}

/** The customer's group with the customer service has been dismissed. */
export class CustomerGroupDismissedEvent {}

export class GroupInfoChangedEvent {
  constructor(
    readonly groupId: string | null,
    readonly changeInfoList: GroupChangedInfoEntity[],
  ) {}
}
