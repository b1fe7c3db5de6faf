import { within } from '@/platform/within';

import { AppImClient } from './app_im_client';

/** Nobody waits longer for a name, and a phone not for its first ring. */
const PATIENCE = 2000;

interface Person {
  name: string | null;
  faceUrl: string | null;
}

/**
 * How the message service knows somebody. Calls, cards and web pages bring an id together with a name and a picture,
 * which anybody can think up: these count only where the service has none.
 */
export async function knownPerson(userID: string, claimed: Person): Promise<Person> {
  const { userManager } = AppImClient.instance;
  const user = await within(PATIENCE, userManager.getUserInfo(userID)).catch(() => null);
  return user?.nickName ? { name: user.nickName, faceUrl: user.faceUrl } : claimed;
}
