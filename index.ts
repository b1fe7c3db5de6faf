import { registerRootComponent } from 'expo';
import { createElement } from 'react';

import { survivedErrors } from '@/platform/app/survived_errors';
import { surviveUncaughtErrors } from '@/platform/app/uncaught_errors';
import { pressByRoleKeys } from '@/platform/input/role_keys';
import { LogUtil } from '@/platform/log_util';
import { initPlugins } from '@/vesk/app/app_plugin';
import { CrashReporter } from '@/vesk/app/crash_reporter';
import { MyApp } from '@/vesk/app/my_app';
import { SplashPage } from '@/vesk/pages/splash/splash_page';
import { registerFirstAssets } from '@/vesk/res/first_files';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { route, VeskRouter } from '@/vesk_base/router/vesk_router';

const RETRY_INTERVAL = 2000;

// Must come first: the first use of `expo` also installs polyfills for the rest, `import()` and on phones `URL`.
registerRootComponent(MyApp);

surviveUncaughtErrors();
survivedErrors.listen(CrashReporter.report);
pressByRoleKeys();
registerFirstAssets();
let started: ReturnType<typeof start> | undefined;
const splash = () => createElement(SplashPage, { start: () => (started ??= start()) });
VeskRouter.define([route('/', splash)]);
// The splash page appears without a transition, but fades out when the root page below it opens.
void NavigatorUtils.push('/', { transition: 'fadeIn' });

/** Starts everything that the splash page does not need. */
function start() {
  const booted = initPlugins();
  const main = loadMain().then(async it => {
    await it.start(booted).catch(error => LogUtil.e(error));
    return it;
  });
  return { booted, main };
}

/** Loads the second chunk. On a bad connection it retries until that succeeds. */
async function loadMain(): Promise<typeof import('./main')> {
  try {
    return await import('./main');
  } catch (error) {
    LogUtil.e(error);
    await new Promise(resolve => setTimeout(resolve, RETRY_INTERVAL));
    return loadMain();
  }
}
