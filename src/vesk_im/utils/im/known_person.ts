import { withTimeout } from '@/platform/with_timeout';

import { AppImClient } from './app_im_client';

/** Short, because an incoming call rings only after the name is known. */
const TIMEOUT = 2000;

interface Person {
  name: string | null;
  faceUrl: string | null;
}

/**
 * The name and picture of a user from the message service. Calls, cards and web pages also contain a name and a
 * picture, but those can be forged, so they are only the fallback.
 */
export async function knownPerson(userID: string, claimed: Person): Promise<Person> {
  const { userManager } = AppImClient.instance;
  const user = await withTimeout(TIMEOUT, userManager.getUserInfo(userID)).catch(() => null);
  return user?.nickName ? { name: user.nickName, faceUrl: user.faceUrl } : claimed;
}
