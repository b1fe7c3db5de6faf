/*
 * Takes the user anna through a designer's page, through the editing of her profile and through
 * the prices and the chat of a matched worker. Each journey opens a route directly and then acts
 * and waits in turn, so a step relies on the screen that the step before it has left. Where the
 * server has to fail, the journey first announces the console error, since an unexpected one would
 * fail it, and then spoils the path.
 */
import assert from 'node:assert/strict';
import { join } from 'node:path';

import { root } from '../scripts/setup.mjs';
import { pickFiles } from './finders';
import { journey } from './harness';

journey(
  'the tabs on the page of a designer stay below the title bar and scroll the page to their sections',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    // Rounded, because a box can have fractions of a pixel while the check below compares exactly.
    const top = async (text: string) =>
      Math.round((await page.getByRole('heading', { name: text }).boundingBox())!.y);
    await phone.open('/designerHomePage');
    await phone.tap('展开更多服务');
    await phone.see('收起更多服务');
    await page.getByRole('tab', { name: '动态' }).tap();
    // The heading comes to rest at 126 pixels, below the tab, which stands at 56. The scroll takes
    // time, so the position is polled.
    await phone.until(async () => (await top('内容动态')) === 56 + 50 + 20);
    assert.equal((await page.getByRole('tab', { name: '动态' }).boundingBox())!.y, 56);
    assert.equal(await page.getByTestId('home page title').evaluate(it => getComputedStyle(it).opacity), '1');

    await page.getByRole('tab', { name: '评价7' }).tap();
    await phone.atRest('对Ta的评价');
    await phone.tap('展开更多案例');
    await page.getByText('展开更多案例').waitFor({ state: 'detached' });
    await phone.tap('查看全部评价');
    await phone.atRest('全部评价 (7)');
    await phone.tap('老房快速翻新设计');
    await phone.see('商品不存在');
    await page.goBack();
    // The list of all reviews must be gone before the next tap, since it could still cover the
    // tabs.
    await page.getByText('全部评价 (7)').waitFor({ state: 'detached' });

    await page.getByRole('tab', { name: '服务' }).tap();
    await phone.atRest('Ta的服务');
    await page.getByRole('button', { name: '去购买' }).nth(1).tap();
    await page.frameLocator('iframe').getByText('户型优化 三套平面方案').first().waitFor();
    // `%7C` is an encoded `|`, so the address carries `2|3001|3001|` as its `originType`.
    assert.match(
      (await page.locator('iframe').getAttribute('src'))!,
      /sku_id=411&originType=2%7C3001%7C3001%7C/,
    );
  },
);

journey(
  "the user's background picture stays if an upload fails, and changes if it succeeds",
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    // Tells the pictures apart by folder: the old one comes from `cases/`, an uploaded one from
    // `user/`.
    const background = (path: string) =>
      page.getByTestId('home page background').locator(`img[src*="/storage/${path}"]`);
    const choose = async () => {
      await page.getByRole('button', { name: '背景图', exact: true }).tap({ position: { x: 250, y: 90 } });
      await pickFiles(phone, () => phone.tap('更换背景图'), join(root, 'sandbox/media/sites/paint.webp'));
    };
    await phone.open('/mine');
    await page.getByRole('button', { name: /安娜/ }).last().tap();
    await phone.atRest('编辑资料');

    phone.expectError(/status of 500/);
    // The fault applies once, so the second choice of the same file goes through.
    await phone.spoil({ path: '/storage/', status: 500, times: 1 });
    await choose();
    await phone.see(/上传失败/);
    // The old picture is still there, and nothing was sent to save the profile: a failed upload
    // has to stop before that request.
    assert.deepEqual([await background('cases/').count(), await phone.requests('mycenter/person')], [1, []]);

    await choose();
    await phone.see('保存成功!');
    await background('user/').waitFor();
  },
);

journey(
  'the prices of a matched worker show, and the chat opens even if the server fails to record the contact',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    await phone.open('/_gallery/people');
    await phone.tap('匹配到的工人');
    await phone.tap('查看工人报价');
    await page.frameLocator('iframe').getByText('￥68.00 / ㎡').waitFor();
    await page.frameLocator('iframe').getByRole('button', { name: '返回' }).tap();

    phone.expectError(/status of 500/);
    await phone.spoil({ path: '/app/intention-sheets/1/matched-workers/4001', status: 500 });
    await phone.tap('发起会话');
    await phone.see(/我去现场看看|行，没问题|我先看看/);
    // Exactly one request: the app did try to record the contact, and the failure neither blocked
    // the chat nor led to another try.
    assert.equal((await phone.requests('matched-workers/4001')).length, 1);
  },
);
