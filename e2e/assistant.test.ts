/*
 * Drives the dialogue in which a user names a place, a time, a kind of work and a photo, and gets
 * an intention sheet and matched workers. The helpers answer single questions of that dialogue, so
 * the journeys must call them in the order in which the questions come. To stage a failure,
 * `answerOnce` is called just before the tap that sends the request, and the next tap then tests
 * the retry.
 */
import assert from 'node:assert/strict';
import { join } from 'node:path';

import { root } from '../scripts/setup.mjs';
import { gone, pickFiles } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const SMALL = { user: 'anna', height: 667 };

/**
 * The failure lies in the body, not in the HTTP status, which stays 200: `code: 9` is an error,
 * while the list of items below is faked with `code: 1`. With `times: 1`, a retry is answered
 * normally.
 */
const answerOnce = (phone: Phone, path: string, reply: object = { code: 9, message: '系统繁忙' }) =>
  phone.spoil({ path, status: 200, body: JSON.stringify(reply), times: 1 });

const button = (phone: Phone, name: string) => phone.page.getByRole('button', { name, exact: true });

/** Waits until the last match of the text is completely visible in the window. */
const inSight = (phone: Phone, text: string) =>
  phone.until(async () => {
    // A text can occur several times in the chat, so the last match counts. A missing box, or one
    // that touches the top or bottom edge, makes `until` ask again.
    const box = await phone.page.getByText(text, { exact: true }).last().boundingBox();
    return box && box.y > 0 && box.y + box.height < phone.page.viewportSize()!.height;
  }, `"${text}" in sight`);

/**
 * Confirms the place without choosing one. This needs a user with a house: in the first journey,
 * the same tap is answered by "请选择一个施工位置。".
 */
async function answerPlaceAndTime(phone: Phone) {
  await phone.open('/smartImConstruct');
  await phone.tap('选择施工位置');
  await inSight(phone, '确定');
  await phone.tap('确定');
  await phone.tap('不确定时间');
}

/**
 * The opener is "选择施工项/工种" for a first choice and "点击修改" for a change. Waiting until the sheet is
 * gone keeps the next step from tapping something below it.
 */
async function choose(phone: Phone, opener: string, work: string) {
  await phone.tap(opener);
  await phone.see('工种选择');
  await phone.tap(work);
  await gone(phone, '工种选择');
}

async function uploadPhoto(phone: Phone) {
  await phone.tap('上传图片');
  await pickFiles(phone, () => phone.tap('从相册选择'), join(root, 'sandbox/media/sites/tiles.webp'));
}

journey(
  'a user without a house adds one, describes the work and opens a chat with a matched worker',
  { user: 'designer' },
  async phone => {
    const { page } = phone;
    // Looks for the newest iframe at each call, since the journey uses two web pages: the one that
    // starts the search, and later the details of the sheet.
    const web = () => page.locator('iframe').last().contentFrame();
    await phone.open();
    await phone.tap('找工人');
    await web().getByText('立即找工人').tap();

    await phone.tap('选择施工位置');
    await phone.tap('确定');
    await phone.see('请选择一个施工位置。');
    await phone.tap('请添加房屋');
    await phone.tap('请选择城市');
    await phone.tap('杭州市');
    await phone.tap('全部');
    await gone(phone, '请选择所在地区');
    await page.getByRole('textbox', { name: '小区名称' }).fill('桂花城');
    await page.getByRole('textbox', { name: '房屋面积' }).fill('89');
    await phone.tap('完成');
    await phone.tap('确定');
    await phone.see('平层/89.0㎡');
    await phone.tap('确定');

    await phone.tap('选择施工时间');
    await phone.tap('确认');
    await choose(phone, '选择施工项/工种', '泥瓦工');
    // Changes the trade and then changes it back, so the details must name the last choice, "泥瓦工".
    await choose(phone, '点击修改', '木工');
    await choose(phone, '点击修改', '泥瓦工');
    await uploadPhoto(phone);
    await page.getByRole('img', { name: '现场图片' }).waitFor();
    await phone.tap('提交文字');
    // The tags must survive as plain characters: the details are searched for the same string,
    // angle brackets included.
    await page.getByPlaceholder('请输入施工需求').fill('厨房<b>重新</b>贴砖');
    await phone.tap('发送');
    await phone.tap('暂时没有了');

    await phone.see('王建国');
    await inSight(phone, '立即联系');
    await button(phone, '立即咨询').first().tap();
    await phone.see('装修意向单');
    assert.equal((await phone.requests('matched-workers/4001')).length, 1);
    await phone.tap('查看详情');
    await web().getByText('厨房<b>重新</b>贴砖').waitFor();
    await web().getByText('泥瓦工').waitFor();
    assert.equal(await web().locator('img').count(), 1);
  },
);

journey(
  'the user can retry a failed upload, a failed request for workers and a failed match',
  SMALL,
  async phone => {
    await answerPlaceAndTime(phone);
    await choose(phone, '选择施工项/工种', '地砖铺贴');
    // Not done by `choose`, because this type needs further taps on its items and on "确定" before
    // the sheet closes.
    await phone.tap('点击修改');
    await inSight(phone, '确定');
    await phone.tap('水电工');
    for (const item of ['水路改造', '灯具安装', '确定']) await phone.tap(item);
    await phone.see('您选择了 水电工');
    await phone.see(/^施工项: 水路改造、灯具安装$/);

    await answerOnce(phone, '*/oss/policy/2');
    await uploadPhoto(phone);
    await phone.see('图片上传失败');
    await answerOnce(phone, '/app/intention-sheets', { code: 9, message: '暂时无法创建' });
    await phone.tap('暂时没有了');
    await phone.see('暂时无法创建');
    // The same tap got an error for the sheet itself before. Now the sheet is created but the
    // match fails, so the retry moves to "换一批".
    await answerOnce(phone, '/app/intention-sheets/matched-workers');
    await phone.tap('暂时没有了');
    await phone.tap('换一批');
    await phone.see('刘志强');
    await inSight(phone, '立即联系');
    // Once the sheet exists, the earlier answers can no longer be changed.
    assert.equal(await phone.page.getByText('点击修改').count(), 0);

    await phone.tap('立即联系');
    await phone.see('我想 找工人');
    await phone.see('装修意向单');
  },
);

journey('a worker type can be picked even if the construction items fail to load', SMALL, async phone => {
  await answerPlaceAndTime(phone);
  await answerOnce(phone, '/app/construct-item/list-item');
  await choose(phone, '选择施工项/工种', '泥瓦工');
  await phone.see('您选择了 泥瓦工');
});

journey(
  'the list of construction items is collapsed to six rows, and a double tap on an item closes only the list',
  SMALL,
  async phone => {
    // Yields "项目10号" to "项目41号". Starting at 10 makes the names equally long, and no name is part
    // of another.
    const data = Array.from({ length: 32 }, (_, id) => ({ id, name: `项目${id + 10}号`, workerType: 1 }));
    await answerOnce(phone, '/app/construct-item/list-item', { code: 1, data });
    await phone.open('/workerInfo');
    await phone.tap('我要找工人');
    await phone.see('查看更多');
    // The heading lies below the items, so its distance from the top tells whether they are
    // expanded. It is measured at rest, because a value taken during the animation would never
    // equal `folded` again.
    const placeOfTypes = async () => {
      await phone.atRest('工种选择');
      return (await phone.page.getByText('工种选择').boundingBox())!.y;
    };
    const folded = await placeOfTypes();
    await phone.tap('查看更多');
    await phone.until(async () => (await placeOfTypes()) > folded + 60);
    await phone.tap('点击收起');
    await phone.until(async () => (await placeOfTypes()) === folded);

    // Both clicks happen in one script, before the browser can do anything else. Two separate taps
    // would give the list time to close, and the second would miss it.
    await button(phone, '项目10号').evaluate((it: HTMLElement) => {
      it.click();
      it.click();
    });
    await gone(phone, '工种选择');
    await inSight(phone, '我要找管家');
  },
);
