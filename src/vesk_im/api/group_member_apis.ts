import { HttpMethod } from '@/wexa_http/options';

import { GroupMemberInfoResEntity, GroupMemberResEntity } from '../entity/group_member_entities';
import { BaseApi, GetApi } from './base_api';

type Id = string | number;

/** Escapes an id for a URL path. Drops "." and "..", which in an id from another user could change the endpoint. */
const segment = (id: Id) => encodeURIComponent(/^\.+$/.test(String(id)) ? '' : id);

export class GetGroupMembersApi extends GetApi<GroupMemberResEntity[], { groupId: Id }> {
  override readonly pathOnly = ['groupId'] as const;
  override readonly row = GroupMemberResEntity;
  override apiMethod({ groupId }: { groupId: Id }) {
    return `chatGroupMember/${segment(groupId)}/getGroupMember`;
  }
}

/** The profile of a group member or, without a group, of any user. */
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
