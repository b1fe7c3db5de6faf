import { HttpMethod } from '@/wexa_http/options';

import { GroupMemberInfoResEntity, GroupMemberResEntity } from '../entity/group_member_entities';
import { BaseApi } from './base_api';

type Id = string | number;

/** Ids can come from peers, so none may lead out of its place in the path. Escaped dots would still do that. */
const segment = (id: Id) => encodeURIComponent(/^\.+$/.test(String(id)) ? '' : id);

export class GetGroupMembersApi extends BaseApi<GroupMemberResEntity[], { groupId: Id }> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['groupId'] as const;
  override apiMethod({ groupId }: { groupId: Id }) {
    return `chatGroupMember/${segment(groupId)}/getGroupMember`;
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? GroupMemberResEntity.listFrom(data) : [];
  }
}

/** A person as a member of a group, or without a group for herself. */
export class GetGroupMemberInfoApi extends BaseApi<
  GroupMemberInfoResEntity,
  { groupId: Id | null; userId: Id }
> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['groupId', 'userId'] as const;
  override apiMethod({ groupId, userId }: { groupId: Id | null; userId: Id }) {
    return `chatGroupMember/${segment(groupId || 'personal')}/${segment(userId)}/info`;
  }
  override onExtractResult(data: unknown) {
    return GroupMemberInfoResEntity.fromJson(data);
  }
}

export class ExitGroupApi extends BaseApi<unknown, { groupId: Id }> {
  override readonly httpMethod = HttpMethod.delete;
  override readonly pathOnly = ['groupId'] as const;
  override apiMethod({ groupId }: { groupId: Id }) {
    return `chatGroupMember/${segment(groupId)}/exit`;
  }
}
