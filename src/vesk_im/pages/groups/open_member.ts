import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import type { GroupMemberResEntity } from '../../entity/group_member_entities';

/** Opens the profile of a group member. */
export const openMember = ({ tid, imChatGroupId }: GroupMemberResEntity, groupId = imChatGroupId) =>
  void NavigatorUtils.push('/im/personalPage', {
    params: { groupId: groupId ?? '', userId: tid ?? '', canSendMessage: false },
  });
