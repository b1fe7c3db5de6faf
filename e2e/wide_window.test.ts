import assert from 'node:assert/strict';

import { journey } from './harness';

journey('a wide window shows the app in a phone-sized frame', { width: 1280, height: 900 }, async phone => {
  await phone.open('/_gallery');
  const app = phone.page.frameLocator('#phone');
  await app.getByText('Controls').waitFor();
  assert.deepEqual(await phone.page.locator('#phone').boundingBox(), {
    x: 445,
    y: 28,
    width: 390,
    height: 844,
  });
  assert.equal(await phone.page.locator('#root').count(), 0);

  // The outer window preloads the app's script, so the frame only revalidates the cached copy.
  const received = await app.locator('body').evaluate(() => {
    const script = performance.getEntriesByType('resource').find(it => /\/index-\w+\.js$/.test(it.name));
    return (script as PerformanceResourceTiming).transferSize;
  });
  assert.ok(received < 1000);

  await phone.page.evaluate(() => void (location.hash = '/webview/home'));
  await app.frameLocator('iframe').getByText('getAccessToken').waitFor();
});
