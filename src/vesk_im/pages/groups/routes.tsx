import { route } from '@/vesk_base/router/vesk_router';

import { GetGroupMembersApi } from '../../api/group_member_apis';
import type { GroupMemberResEntity } from '../../entity/group_member_entities';
import { ChatSettingPage } from './chat_setting_page';
import { ChatSettingServicePage } from './chat_setting_service_page';
import { GroupMemberPage } from './group_member_page';
import { PersonalPage } from './personal_page';

export interface ChatSettingArg {
  /** The platform's id of the group. */
  id: number | null;
  /** The group at the message service. */
  groupId: string | null;
}

export interface ChatSettingServiceArg {
  id: number | null;
  /** The service that the group is for. */
  businessId: number | null;
}

export interface GroupMemberArg {
  members: GroupMemberResEntity[];
}

export interface PersonalArg {
  /** The group at the message service; empty or missing for a person outside of one. */
  groupId?: string | null;
  /** The person at the message service. */
  userId: string;
  canSendMessage: boolean;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/im/setting': { arg: ChatSettingArg };
    '/im/settingService': { arg: ChatSettingServiceArg };
    '/im/groupMember': { arg: GroupMemberArg | null };
    '/im/personalPage': { arg: PersonalArg };
  }
}

export const groupsRoutes = [
  route('/im/setting', arg => <ChatSettingPage arg={arg} />, {
    example: () => ({ id: 501, groupId: 'trv_5001_1_6' }),
  }),
  route('/im/settingService', arg => <ChatSettingServicePage arg={arg} />, {
    example: () => ({ id: 501, businessId: 5001 }),
  }),
  route('/im/groupMember', arg => <GroupMemberPage arg={arg} />, {
    example: async () => ({ members: (await new GetGroupMembersApi().start({ groupId: 501 })).result ?? [] }),
  }),
  route('/im/personalPage', arg => <PersonalPage arg={arg} />, {
    example: () => ({ userId: 'brask_3001', canSendMessage: true }),
  }),
];
