/*
 * Covers the favourites page in two journeys. The first selects everything, deselects one card,
 * and checks that this choice survives a swipe and scrolling before the rest is deleted. The
 * second collects a case in the feed, deletes it among the favourites and expects the feed's
 * button to change back.
 */
import assert from 'node:assert/strict';

import { swipe } from './fingers';
import { journey } from './harness';

journey('removes all loaded favourites except a deselected one', { user: 'anna' }, async phone => {
  const { page } = phone;
  const boxes = page.getByRole('checkbox');
  const all = page.getByRole('checkbox', { name: '全选' });
  await phone.open('/myFavorites');
  await phone.tap('该内容已下架');
  await phone.tap('管理');
  await phone.atRest('全选');
  assert.equal(await page.getByRole('button', { name: '删除' }).isDisabled(), true);
  // While editing, neither a swipe nor the browser's scrolling changes the tab.
  await boxes.nth(1).evaluate(it => it.scrollIntoView({ inline: 'start', block: 'nearest' }));
  await swipe(page, [340, 400], [30, 400], async () => {
    await phone.atRest('该内容已下架');
    assert.equal((await boxes.first().boundingBox())!.x, 12);
  });
  await all.tap();
  // The label identifies the card later on, when its position in the list may have changed.
  const kept = (await boxes.first().getAttribute('aria-label'))!;
  await boxes.first().tap();
  assert.equal(await all.isChecked(), false);

  // Scroll until the first cards are unmounted, and back.
  const first = page.getByRole('checkbox', { name: kept });
  await page.mouse.move(180, 400);
  await page.mouse.wheel(0, 1900);
  await first.waitFor({ state: 'detached' });
  // Scrolls up further than the 1900 pixels down, so it ends at the top. The cards are mounted
  // anew there and must still show their earlier state.
  await page.mouse.wheel(0, -5000);
  assert.deepEqual([await first.isChecked(), await boxes.nth(1).isChecked()], [false, true]);

  await phone.tap('删除');
  await page.getByText('该内容已下架').waitFor({ state: 'detached' });
  // Only the first page of the list was loaded, and so only its cards were selected.
  const [removal] = await phone.requests('collection/update');
  // The 19 selected cards and the deselected one make 20 loaded cards.
  assert.equal((removal!.body as { collections: number[] }).collections.length, 19);
  await phone.tap('取消');
  await page.getByRole('tab', { name: /^全部/, selected: true }).waitFor();
  await page.getByRole('button', { name: kept }).last().waitFor();
  // None of the taps in this journey may have loaded a case by its ID.
  assert.deepEqual(await phone.requests('case/v2/queryById'), []);
});

journey(
  'a case that is collected in the feed appears in the favourites, and removing it there updates the feed',
  { user: 'ben' },
  async phone => {
    const { page } = phone;
    // A collected case's button is named 取消收藏, which contains 收藏. The searches for the uncollected
    // state therefore need `exact`.
    const star = page.getByRole('button', { name: '取消收藏' });
    await phone.open();
    await page.getByRole('button', { name: '收藏', exact: true }).first().tap();
    await star.waitFor();
    await phone.tap('我的');
    await phone.tap('我的收藏');
    await page.getByRole('tab', { name: /^视频/ }).tap();
    await phone.see('您还没收藏任何内容哦~');
    await page.getByRole('tab', { name: /^图文/ }).tap();
    await phone.tap('管理');
    await phone.atRest('全选');
    await phone.tap('全选');
    await phone.tap('删除');
    await page.getByText('全选').waitFor({ state: 'detached' });
    await page.getByText('加载中...').waitFor({ state: 'detached' });
    await page.goBack();
    await phone.tap('首页');
    await page.getByRole('button', { name: '收藏', exact: true }).first().waitFor();
    await star.waitFor({ state: 'detached' });
  },
);
