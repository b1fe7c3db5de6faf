import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import type { GroupMemberResEntity } from '../../entity/group_member_entities';

/** Shows somebody's profile as a member of the group. */
export const openMember = ({ tid, imChatGroupId }: GroupMemberResEntity, groupId = imChatGroupId) =>
  void NavigatorUtils.push('/im/personalPage', {
    params: { groupId: groupId ?? '', userId: tid ?? '', canSendMessage: false },
  });
