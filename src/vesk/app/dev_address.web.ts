import { Emitter } from '@/platform/emitter';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskRouter } from '@/vesk_base/router/vesk_router';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { openExample } from './open_example';

const makeTools = () => ({ Emitter, NavigatorUtils, VeskRouter, stack: VeskApplication.routeObserver });

/** Available as `appTools` in the browser's console and in the end-to-end tests. */
export type AppTools = ReturnType<typeof makeTools>;

/** In development builds the address `#/route` opens a page directly. */
export async function openDevAddress() {
  const path = decodeURIComponent(location.hash.slice(1));
  if (path) await openExample(path);
  Object.assign(globalThis, { appTools: makeTools() });
}
