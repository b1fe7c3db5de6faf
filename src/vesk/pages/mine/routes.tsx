/*
 * Connects the paths of the settings, profile and "mine" pages to the components that draw them.
 * The module augmentation gives each path its argument type, and `mineRoutes` holds the matching
 * builders, so a new page needs an entry in both. Two pages take an argument, and their `example`
 * builds one from the stored user.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { Global } from '../../config/global';
import { EditNickNamePage } from './profile/edit_nick_name_page';
import { PersonalInfoPage } from './profile/personal_info_page';
import { ClearMemoryPage } from './settings/clear_memory_page';
import { SetNotificationPage } from './settings/set_notification_page';
import { SettingsPage } from './settings/settings_page';
import { LoneMinePage } from './tab/lone_mine_page';

export interface EditNickNameArg {
  nickName: string;
}

export interface PersonalInfoArg {
  /** The background of the user's home page. */
  bgImage: string | null;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/mine': Plain;
    '/settingPage': Plain;
    '/editNickNamePage': { arg: EditNickNameArg; result: object };
    '/personalInfoPage': { arg: PersonalInfoArg };
    '/setNotificationPage': Plain;
    '/clearMemory': Plain;
  }
}

export const mineRoutes = [
  route('/mine', () => <LoneMinePage />),
  route('/settingPage', () => <SettingsPage />),
  route('/editNickNamePage', arg => <EditNickNamePage arg={arg} />, {
    // Without a stored user or a name this gives an empty string, since `nickName` may not be
    // null.
    example: () => ({ nickName: Global.getLocalUserAccount()?.name ?? '' }),
  }),
  route('/personalInfoPage', arg => <PersonalInfoPage arg={arg} />, {
    example: () => ({ bgImage: Global.getLocalUserAccount()?.bgImage ?? null }),
  }),
  route('/setNotificationPage', () => <SetNotificationPage />),
  route('/clearMemory', () => <ClearMemoryPage />),
];
