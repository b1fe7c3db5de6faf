/*
 * Checks when a menu shown over a page is dismissed, by logging the order of events around a
 * change of the top route.
 */
import { overlay } from '@/platform/view/overlay_host';

import { VeskApplication } from '../vesk_application';
import { AppRoute } from './app_route';
import { showOverPage } from './page_overlay';

const stack = VeskApplication.routeObserver;
const open = () => stack.push(new AppRoute({ name: 'page', arguments: null }, () => null));

test('dismisses a menu whose entry opens or closes a page, but only after the code of that entry has run', async () => {
  open();
  for (const act of [open, () => stack.remove(stack.top!)]) {
    const log: string[] = [];
    const close = showOverPage(
      () => null,
      () => {
        log.push('dismissed');
        close();
      },
    );
    act();
    log.push('entry has run');
    await Promise.resolve();
    // The top route changes once more, but `close` has stopped the listener, so there is no second
    // "dismissed".
    open();
    await Promise.resolve();
    expect([log, overlay.entries.length]).toEqual([['entry has run', 'dismissed'], 0]);
  }
});
