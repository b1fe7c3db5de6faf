import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

/**
 * In development builds the address `#/route` opens a page directly, with the example argument that the sandbox
 * knows for it.
 */
export async function openDevAddress() {
  const path = decodeURIComponent(location.hash.slice(1));
  if (!path.startsWith('/')) return;
  const reply = await fetch(`/_dev/args?route=${encodeURIComponent(path)}`).catch(() => null);
  const params: unknown = reply?.ok ? await reply.json().catch(() => null) : null;
  void NavigatorUtils.push(path, { params, transition: 'none' });
}
