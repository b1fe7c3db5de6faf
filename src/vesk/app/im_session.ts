import { LoginStatusEnum } from '@/easy_im/entity/connection_entity';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { KickedOfflineEvent } from '@/vesk_im/event/connection_event';
import { Role } from '@/vesk_im/im_context';
import { OTOCallViewModel } from '@/vesk_im/pages/calls/oto_call_view_model';
import { AppImClient } from '@/vesk_im/utils/im/app_im_client';
import { VeskIM } from '@/vesk_im/vesk_im';

import { Global } from '../config/global';
import { isStaffApp } from '../config/settings';
import { LoginSuccessEvent } from '../event/login/session_events';
import { UserViewModel } from '../view_model/user_view_model';

let hasStarted = false;
/** The agreement's pages can sign a user in before she has consented. */
let awaitsConsent = false;
/** Stands for the user's time with the message service, from before she is signed in there. */
let session: object | null = null;
let login: Promise<unknown> = Promise.resolve();
/** Another phone has taken her place, and would lose it again. */
let isReplaced = false;

/** No sign-in starts the SDK from now until `startIm`. */
export function holdIm() {
  awaitsConsent = true;
}

/** Starts the SDK, which may talk to its servers then: not before the user has consented. */
export async function startIm() {
  awaitsConsent = false;
  hasStarted ||= await VeskIM.instance.initIMSDK(isStaffApp ? Role.staff : Role.customer);
}

async function signIn() {
  if (awaitsConsent) return;
  const user = Global.getLocalUserAccount();
  // During a log-out the user is still stored, but has left the chats for good.
  if (!user || UserViewModel.instance.loggedOut) return;
  const { id: userId, tid, userSign: userSig, name: nickName, avatar: faceUrl } = user;
  const roleTypeList = isStaffApp ? (user.roleVOList ?? []).flatMap(it => it.type ?? []) : [0];
  VeskIM.instance.setVeskIMUser({ userId, tid, userSig, nickName, faceUrl, roleTypeList });
  const own = (session = {});
  await startIm();
  if (session === own) await VeskIM.instance.loginIM();
}

const loginIm = () => (login = signIn().catch(error => LogUtil.e(error)));

const hasStatus = async (status: LoginStatusEnum) =>
  (await AppImClient.instance.loginManager.getLoginStatus()) === status;

/** The user's time with the message service, which begins with each sign-in to the app. */
export const imSession = {
  follow() {
    VeskApplication.eventBus.on(KickedOfflineEvent, () => (isReplaced = true));
    VeskApplication.eventBus.on(LoginSuccessEvent, () => {
      isReplaced = false;
      void loginIm();
    });
  },

  isOnline: () => hasStatus(LoginStatusEnum.Logined),

  async resume() {
    // The sign-in that is on its way may succeed.
    await login;
    const isLost = await hasStatus(LoginStatusEnum.Logout).catch(() => false);
    if (isLost && !isReplaced) await loginIm();
  },

  hangUp: () => OTOCallViewModel.instance.quit(),

  async end() {
    if (!session) return;
    session = null;
    await VeskIM.instance.logoutIM();
  },
};
