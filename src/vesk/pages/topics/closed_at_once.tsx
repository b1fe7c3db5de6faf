import { useEffect } from 'react';

import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { useRoute } from '@/vesk_base/widgets/scope';

/** Shown instead of a page that a menu from the server has opened without its argument. Closes its route at once. */
export function ClosedAtOnce() {
  const route = useRoute();
  useEffect(() => NavigatorUtils.removeRoute(route), [route]);
  return null;
}
