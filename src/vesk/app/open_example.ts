import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskRouter } from '@/vesk_base/router/vesk_router';

import { openRoot } from './open_root';

/** Opens a page above the root page, with the example argument from its route definition. */
export async function openExample(path: string) {
  await openRoot({ transition: 'none' });
  await pushExample(path);
}

export async function pushExample(name: string) {
  // A link may omit the leading slash that most routes' names have.
  const path = VeskRouter.find(name) ? name : `/${name}`;
  if (path === '/root') return;
  void NavigatorUtils.pushByName(path, { params: await VeskRouter.exampleOf(path), transition: 'none' });
}
