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
/** True from the app's start to `startIm`. Logins do nothing then: the user may not have accepted the policy yet. */
let awaitsConsent = false;
/** A new object for each login attempt and null after a logout, to detect that an attempt is stale. */
let session: object | null = null;
let login: Promise<unknown> = Promise.resolve();
/** True after another phone has logged in to the account. A retry would kick that phone offline in turn. */
let isReplaced = false;

/** Retry delays in milliseconds while the message service is unreachable. The last one repeats. */
const PAUSES = [1000, 2000, 4000, 8000, 15_000];
/** Retry delays after a refused login, as by a restarting service. Only a few, since each refusal shows a toast. */
const REFUSAL_PAUSES = [90_000, 300_000];
/** Milliseconds after a refusal in which `resume` does not retry, since the service limits frequent logins. */
const REFUSAL_TIME = 15_000;
let outages = 0;
let refusals = 0;
let nextTry: ReturnType<typeof setTimeout> | undefined;
let refusedAt = -Infinity;
let resuming: Promise<void> | null = null;

/** Keeps logins from starting the SDK until `startIm` is called. */
export function holdIm() {
  awaitsConsent = true;
}

/** Starts the SDK. Only call this after the user has accepted the privacy policy: the SDK contacts its servers. */
export async function startIm() {
  awaitsConsent = false;
  hasStarted ||= await VeskIM.instance.initIMSDK(isStaffApp ? Role.staff : Role.customer);
}

async function signIn() {
  if (awaitsConsent) return;
  const user = Global.getLocalUserAccount();
  // During a logout the user is still stored, but must not be logged in to the chats again.
  if (!user || UserViewModel.instance.loggedOut) return;
  const { id: userId, tid, userSign: userSig, name: nickName, avatar: faceUrl } = user;
  const roleTypeList = isStaffApp ? (user.roleVOList ?? []).flatMap(it => it.type ?? []) : [0];
  VeskIM.instance.setVeskIMUser({ userId, tid, userSig, nickName, faceUrl, roleTypeList });
  const own = (session = {});
  await startIm();
  if (session !== own || (await VeskIM.instance.loginIM())) return;
  if (session === own && !AppImClient.instance.loginManager.isUnreachable) refusedAt = Date.now();
}

function loginIm() {
  clearTimeout(nextTry);
  return (login = signIn().catch(error => LogUtil.e(error)));
}

/** Schedules the next login after a failed sync; resets the back-off after a successful one. */
function followSync({ status }: SyncServerEvent) {
  if (status === SyncStatus.ended) {
    outages = refusals = 0;
    refusedAt = -Infinity;
  }
  if (status !== SyncStatus.failed || !session) return;
  clearTimeout(nextTry);
  const { isUnreachable: isOutOfReach } = AppImClient.instance.loginManager;
  const pause = isOutOfReach ? (PAUSES[outages++] ?? PAUSES.at(-1)) : REFUSAL_PAUSES[refusals++];
  if (pause) nextTry = setTimeout(loginIm, pause);
}

async function resume() {
  // Wait for a login that is in progress: if it succeeds, no retry is needed.
  await login;
  if (isReplaced || Date.now() - refusedAt < REFUSAL_TIME) return;
  // Check `session` first: after `end`, the SDK still reports a logged-in user until its slow logout is done.
  if (!session || (await hasStatus(LoginStatusEnum.Logout).catch(() => false))) await loginIm();
  else if (VeskIMApplication.instance.hasNeverLoaded)
    VeskApplication.eventBus.fire(new RefreshConversationListEvent());
}

const hasStatus = async (status: LoginStatusEnum) =>
  (await AppImClient.instance.loginManager.getLoginStatus()) === status;

/** Keeps the user logged in to the message service while they are logged in to the app. */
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

  /** If the login was lost, retries it without the back-off. Resolves when the retry has succeeded or failed. */
  resume: () => (resuming ??= resume().finally(() => (resuming = null))),

  hangUp: () => OTOCallViewModel.instance.quit(),

  async end() {
    if (!session) return;
    session = null;
    clearTimeout(nextTry);
    await VeskIM.instance.logoutIM();
  },
};
