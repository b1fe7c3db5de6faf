import { pause } from '@/platform/pause';

import { AppImClient } from './app_im_client';

/** For the examples of routes, which tools open while the app still signs in to the message service. */
export async function untilSignedIn() {
  const isSignedIn = () => AppImClient.instance.loginManager.getLoginUser().catch(() => null);
  for (let tries = 0; tries < 100 && !(await isSignedIn()); tries++) await pause(100);
}
