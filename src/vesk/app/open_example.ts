import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskRouter } from '@/vesk_base/router/vesk_router';

import { openRoot } from './open_root';

/** Opens a page above the root page, with the example argument that stands beside its route. */
export async function openExample(path: string) {
  await openRoot({ transition: 'none' });
  if (path === '/root') return;
  void NavigatorUtils.pushByName(path, { params: await VeskRouter.exampleOf(path), transition: 'none' });
}
