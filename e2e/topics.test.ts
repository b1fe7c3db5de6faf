/*
 * Follows a channel to its cases, topics, pictures and customer service, and then checks how a
 * topic's page loads its goods. The goods appear both in a row and in a drawer, so the second
 * journey scrolls each to its end and compares the number of products with the number of requests.
 */
import assert from 'node:assert/strict';

import { swipe } from './fingers';
import { journey } from './harness';

journey(
  'a channel opens cases and topics, and a topic opens its pictures and the customer service',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    await phone.open('/designTopicPage');
    await phone.atRest('奶油风：被阳光晒软的家');
    await swipe(page, [340, 400], [30, 400]);
    await page.getByRole('tab', { name: '案例', selected: true }).waitFor();
    await phone.atRest('滨江花园 68㎡ 奶油风厨房');
    await phone.tap('滨江花园 68㎡ 奶油风厨房');
    await page.frameLocator('iframe').getByRole('button', { name: '返回' }).tap();
    await page.locator('iframe').waitFor({ state: 'detached' });

    await page.getByRole('tab', { name: '大师' }).tap();
    await phone.atRest('奶油风：被阳光晒软的家');
    await phone.tap('奶油风：被阳光晒软的家');
    await phone.see('1/6');
    // The pictures begin at the third of six slides, so slides 3 to 6 are the four that the viewer
    // below counts as 1/4.
    await page.getByRole('tab', { name: '图片' }).tap();
    await phone.see('3/6');
    await page.getByRole('button', { name: '查看图片' }).tap();
    await phone.see('1/4');
    await page.goBack();
    await phone.tap('咨询客服');
    await phone.see('我想了解 奶油风：被阳光晒软的家');
  },
);

journey('the page of a topic does not duplicate products from its drawer of goods', async phone => {
  const { page } = phone;
  const drawer = page.getByRole('dialog');
  const row = page.getByTestId('topic goods');
  const secondPages = async () =>
    (await phone.requests('design-topic/skus')).filter(it => it.url.includes('page=2')).length;
  await phone.open('/specialDetailPage');
  await phone.tap('商品(14)');
  await phone.atRest('推荐商品');
  await phone.until(async () => {
    await phone.drag(760, 320);
    return drawer.getByText('粗陶手工花瓶').count();
  });
  await page.goBack();
  await drawer.waitFor({ state: 'detached' });
  // The drawer has loaded its second page by now, but the row must still hold just its own first
  // ten products.
  assert.equal(await row.getByRole('button').count(), 10);

  const middle = (await row.boundingBox())!.y + 50;
  await phone.until(async () => {
    await swipe(page, [350, middle], [20, middle]);
    return row.getByText('粗陶手工花瓶').count();
  });
  // Ten products from the first page and four from the second make the 14 on the button;
  // duplicates would raise that number. The second page is requested twice, once for the drawer
  // and once for the row.
  assert.deepEqual([await row.getByRole('button').count(), await secondPages()], [14, 2]);
});
