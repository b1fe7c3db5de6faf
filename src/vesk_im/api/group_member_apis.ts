import { HttpMethod } from '@/wexa_http/options';

import { GroupMemberInfoResEntity, GroupMemberResEntity } from '../entity/group_member_entities';
import { BaseApi, GetApi } from './base_api';

type Id = string | number;

/** Ids can come from peers, so none may lead out of its place in the path. Escaped dots would still do that. */
const segment = (id: Id) => encodeURIComponent(/^\.+$/.test(String(id)) ? '' : id);

export class GetGroupMembersApi extends GetApi<GroupMemberResEntity[], { groupId: Id }> {
  override readonly pathOnly = ['groupId'] as const;
  override readonly row = GroupMemberResEntity;
  override apiMethod({ groupId }: { groupId: Id }) {
    return `chatGroupMember/${segment(groupId)}/getGroupMember`;
  }
}

/** A person as a member of a group, or without a group for herself. */
export class GetGroupMemberInfoApi extends GetApi<
  GroupMemberInfoResEntity,
  { groupId: Id | null; userId: Id }
> {
  override readonly pathOnly = ['groupId', 'userId'] as const;
  override readonly entity = GroupMemberInfoResEntity;
  override apiMethod({ groupId, userId }: { groupId: Id | null; userId: Id }) {
    return `chatGroupMember/${segment(groupId || 'personal')}/${segment(userId)}/info`;
  }
}

export class ExitGroupApi extends BaseApi<unknown, { groupId: Id }> {
  override readonly httpMethod = HttpMethod.delete;
  override readonly pathOnly = ['groupId'] as const;
  override apiMethod({ groupId }: { groupId: Id }) {
    return `chatGroupMember/${segment(groupId)}/exit`;
  }
}
