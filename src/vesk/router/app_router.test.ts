import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { EstateDetailsApi } from '../api/houses/estate_apis';
import { registerRoutes } from './app_router';

/** Never called: the type check fails if one of these calls compiles. */
export function wrongCalls() {
  // @ts-expect-error a misspelt name
  void NavigatorUtils.push('/myBuyingOrderDetial');
  // @ts-expect-error a missing argument
  void NavigatorUtils.push('/myBuyingOrderDetail');
  // @ts-expect-error a misspelt field
  void NavigatorUtils.push('live/liveList', { params: { livetype: 'x' } });
  // @ts-expect-error a misspelt parameter
  void new EstateDetailsApi().start({ estateID: 'x' });
}

test.each([
  ['live/liveList', true],
  ['/live/liveList', false],
  ['/decoration/photoAlBumDetails?from=menu', true],
  ['/myHouseDetail', false],
])('when the server sends the page name %s, a page opens: %s', (name, isKnown) => {
  registerRoutes();
  void NavigatorUtils.pushByName(name);
  expect(VeskApplication.routeObserver.top?.build !== undefined).toBe(isKnown);
});
