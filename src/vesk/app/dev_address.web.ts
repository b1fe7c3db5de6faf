import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import { settings } from '../config/settings';
import { openRoot } from './open_root';

/**
 * In development builds the address `#/route` opens a page directly, above the root page and with the example
 * argument that the sandbox knows for it.
 */
export async function openDevAddress() {
  const path = decodeURIComponent(location.hash.slice(1));
  if (!path) return;
  const reply = await fetch(new URL(`/_dev/args?route=${encodeURIComponent(path)}`, settings.appUrl)).catch(
    () => null,
  );
  const params: unknown = reply?.ok ? await reply.json().catch(() => null) : null;
  await openRoot({ transition: 'none' });
  if (path !== '/root') void NavigatorUtils.push(path, { params, transition: 'none' });
}
