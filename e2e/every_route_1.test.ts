/*
 * Compares the route names parsed from the sources with those the running app knows, then tests
 * the first of three shares.
 */
import assert from 'node:assert/strict';

import { ROUTES, start, visitEveryRoute } from './every_route';
import { journey } from './harness';

journey('the tested routes are all routes of the app', { user: 'anna' }, async phone => {
  await start(phone);
  const names = await phone.page.evaluate<string[]>('appTools.VeskRouter.names');
  assert.deepEqual(names.filter(it => it !== '/' && !it.startsWith('/_gallery')).sort(), ROUTES);
});

visitEveryRoute(1, 3);
