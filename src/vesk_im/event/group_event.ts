import type { GroupChangedInfoEntity } from '@/easy_im/entity/group_entity';

/** The customer's line to the service has been opened. */
export class CustomerGroupCreatedEvent {
  constructor(readonly groupId: string) {}
}

/** The customer's line to the service has been closed. */
export class CustomerGroupDismissedEvent {}

export class GroupInfoChangedEvent {
  constructor(
    readonly groupId: string | null,
    readonly changeInfoList: GroupChangedInfoEntity[],
  ) {}
}
