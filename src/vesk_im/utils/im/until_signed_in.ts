import { pause } from '@/platform/pause';

import { AppImClient } from './app_im_client';

/** For the example arguments of routes: tests open those pages while the app is still logging in. */
export async function untilSignedIn() {
  const isSignedIn = () => AppImClient.instance.loginManager.getLoginUser().catch(() => null);
  for (let tries = 0; tries < 100 && !(await isSignedIn()); tries++) await pause(100);
}
