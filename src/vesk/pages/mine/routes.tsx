import { notBuilt } from '@/vesk_base/router/not_built';

export interface EditNickNameArg {
  nickName: string;
}

export interface PersonalInfoArg {
  bgImage: string | null;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/mine': Plain;
    '/settingPage': Plain;
    '/editNickNamePage': { arg: EditNickNameArg };
    '/personalInfoPage': { arg: PersonalInfoArg };
    '/setNotificationPage': Plain;
    '/clearMemory': Plain;
  }
}

export const mineRoutes = [
  notBuilt('/mine', '我的'),
  notBuilt('/settingPage', '设置'),
  notBuilt('/editNickNamePage', '修改昵称'),
  notBuilt('/personalInfoPage', '个人信息'),
  notBuilt('/setNotificationPage', '通知设置'),
  notBuilt('/clearMemory', '清理缓存'),
];
