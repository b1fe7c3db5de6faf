import { notBuilt } from '@/vesk_base/router/not_built';

export interface ChatSettingArg {
  id: number | null;
  groupId: string | null;
}

export interface GroupMemberArg {
  members: object[];
}

export interface PersonalArg {
  /** Empty for a person outside of a group. */
  groupId: string;
  userID: string;
  canSendMessage: boolean;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/im/setting': { arg: ChatSettingArg };
    '/im/settingService': Plain;
    '/im/groupMember': { arg: GroupMemberArg };
    '/im/personalPage': { arg: PersonalArg };
  }
}

export const groupsRoutes = [
  notBuilt('/im/setting', '聊天设置'),
  notBuilt('/im/settingService', '聊天设置'),
  notBuilt('/im/groupMember', '群成员'),
  notBuilt('/im/personalPage', '个人主页'),
];
