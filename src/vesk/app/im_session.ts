import { LoginStatusEnum } from '@/easy_im/entity/connection_entity';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { RefreshConversationListEvent } from '@/vesk_im/event/channel_event';
import { KickedOfflineEvent } from '@/vesk_im/event/connection_event';
import { SyncServerEvent, SyncStatus } from '@/vesk_im/event/conversation_event';
import { Role } from '@/vesk_im/im_context';
import { OTOCallViewModel } from '@/vesk_im/pages/calls/oto_call_view_model';
import { AppImClient } from '@/vesk_im/utils/im/app_im_client';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskIMApplication } from '@/vesk_im/vesk_im_application';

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

/** Milliseconds until an outage is tried again; the last ones go on. */
const PAUSES = [1000, 2000, 4000, 8000, 15_000];
/** The same for a refusal, which may only be that of a service that restarts. Its user reads of each. */
const REFUSAL_PAUSES = [90_000, 300_000];
/** Milliseconds in which a refusal stands, since the service limits frequent logins. */
const REFUSAL_TIME = 15_000;
let outages = 0;
let refusals = 0;
let nextTry: ReturnType<typeof setTimeout> | undefined;
let refusedAt = -Infinity;
let resuming: Promise<void> | null = null;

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
  if (session !== own || (await VeskIM.instance.loginIM())) return;
  if (session === own && !AppImClient.instance.loginManager.isOutOfReach) refusedAt = Date.now();
}

function loginIm() {
  clearTimeout(nextTry);
  return (login = signIn().catch(error => LogUtil.e(error)));
}

/** Whoever has tried to sign in has met an outage, or has come through. */
function followSync({ status }: SyncServerEvent) {
  if (status === SyncStatus.ended) {
    outages = refusals = 0;
    refusedAt = -Infinity;
  }
  if (status !== SyncStatus.failed || !session) return;
  clearTimeout(nextTry);
  const { isOutOfReach } = AppImClient.instance.loginManager;
  const pause = isOutOfReach ? (PAUSES[outages++] ?? PAUSES.at(-1)) : REFUSAL_PAUSES[refusals++];
  if (pause) nextTry = setTimeout(loginIm, pause);
}

async function resume() {
  // The sign-in that is on its way may succeed.
  await login;
  if (isReplaced || Date.now() - refusedAt < REFUSAL_TIME) return;
  // Who has left the app and is back at once finds herself still signed in, for as long as the log-out takes.
  if (!session || (await hasStatus(LoginStatusEnum.Logout).catch(() => false))) await loginIm();
  else if (VeskIMApplication.instance.lacksChats)
    VeskApplication.eventBus.fire(new RefreshConversationListEvent());
}

const hasStatus = async (status: LoginStatusEnum) =>
  (await AppImClient.instance.loginManager.getLoginStatus()) === status;

/** The user's time with the message service, which begins with each sign-in to the app. */
export const imSession = {
  follow() {
    VeskApplication.eventBus.on(KickedOfflineEvent, () => {
      isReplaced = true;
      clearTimeout(nextTry);
    });
    VeskApplication.eventBus.on(SyncServerEvent, followSync);
    VeskApplication.eventBus.on(LoginSuccessEvent, () => {
      isReplaced = false;
      outages = refusals = 0;
      refusedAt = -Infinity;
      void loginIm();
    });
  },

  isOnline: () => hasStatus(LoginStatusEnum.Logined),

  /** Tries at once what would be tried later. Completes when the user is signed in, or cannot be now. */
  resume: () => (resuming ??= resume().finally(() => (resuming = null))),

  hangUp: () => OTOCallViewModel.instance.quit(),

  async end() {
    if (!session) return;
    session = null;
    clearTimeout(nextTry);
    await VeskIM.instance.logoutIM();
  },
};
