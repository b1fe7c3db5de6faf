import assert from 'node:assert/strict';
import { randomBytes } from 'node:crypto';
import { mkdtemp } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import type { Locator } from 'playwright-core';
import sharp from 'sharp';

import { root } from '../scripts/setup.mjs';
import { field, list, openChat, say } from './chats';
import { button, pickFiles } from './finders';
import { restingPlace } from './fingers';
import { journey } from './harness';
import type { Phone } from './phone';

const media = (path: string) => join(root, 'sandbox/media', path);
const items = (phone: Phone, name: string | RegExp) => list(phone).getByRole('button', { name });
const count = (phone: Phone, name: string, wanted: number) =>
  phone.until(async () => (await items(phone, name).count()) === wanted, `${wanted} times ${name}`);

const scrollBackTo = (phone: Phone, wanted: Locator) =>
  phone.until(async () => {
    if (await wanted.count()) return true;
    await list(phone).evaluate(it => (it.scrollTop += 300));
  }, String(wanted));

async function pick(phone: Phone, entry: string, ...paths: string[]) {
  if (!(await button(phone, entry).isVisible())) await button(phone, '更多').tap();
  await pickFiles(phone, () => button(phone, entry).tap(), paths.map(media));
}

/** Holds a finger on a button until `lift` is called. */
async function hold(phone: Phone, name: string) {
  const box = await restingPlace(button(phone, name));
  const devTools = await phone.page.context().newCDPSession(phone.page);
  const at = (up: number) => [{ x: box.x + box.width / 2, y: box.y + box.height / 2 - up }];
  await devTools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  return {
    slide: (up: number) =>
      devTools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(up) }),
    lift: (type: 'touchEnd' | 'touchCancel' = 'touchEnd') =>
      devTools.send('Input.dispatchTouchEvent', { type, touchPoints: [] }),
  };
}

/** Returns a function that waits until the microphone and the camera are off. */
async function watchDevices(phone: Phone) {
  await phone.page.addInitScript(`{
    const open = navigator.mediaDevices?.getUserMedia.bind(navigator.mediaDevices);
    window.tracks = [];
    if (open) navigator.mediaDevices.getUserMedia = async wish => {
      const stream = await open(wish);
      tracks.push(...stream.getTracks());
      return stream;
    };
  }`);
  await phone.page.context().grantPermissions(['camera', 'microphone']);
  return () => phone.page.waitForFunction(`tracks.length && tracks.every(it => it.readyState === 'ended')`);
}

journey('sends pictures, a video and a document', { user: 'anna' }, async (anna, turnOn) => {
  const ben = await turnOn({ user: 'ben' });
  await Promise.all([openChat(anna, '私聊', '本杰明'), openChat(ben, '私聊', '安娜')]);

  // A failed upload can be retried with the same file, even after leaving the chat.
  await anna.spoil({ path: '/storage/', status: 500, times: 1 });
  anna.expectError(/500|CORS|ERR_FAILED/);
  await pick(anna, '文件', 'documents/quotation.pdf');
  await button(anna, '发送失败，点击重发').waitFor();
  await button(anna, '返回').tap();
  await field(anna).waitFor({ state: 'detached' });
  await anna.see('[发送失败] [文件]');
  await anna.tap('本杰明');
  await button(anna, '发送失败，点击重发').tap();
  await items(ben, /quotation\.pdf/).tap();
  await ben.see('已下载');

  await pick(anna, '视频', 'videos/corner.mp4');
  await items(ben, '视频消息').tap();
  await ben.page.waitForFunction(() => document.querySelector('video')?.currentTime);
  await ben.page.goBack();

  // The user can send five pictures at a time, so the sixth is dropped. The uploads go on after the chat has closed.
  const rooms = ['bare', 'walls', 'pipes', 'tiles', 'wood', 'paint'].map(it => `sites/${it}.webp`);
  await pick(anna, '图片', ...rooms);
  await count(anna, '图片消息', 5);
  await anna.page.goBack();
  await count(ben, '图片消息', 5);
  await items(ben, '图片消息').first().tap();
  await ben.see(/5\s*\/\s*5/);
});

journey(
  'a transparent picture gets a white background, and a long screenshot stays readable',
  { user: 'anna' },
  async (anna, turnOn) => {
    const ben = await turnOn({ user: 'ben' });
    await Promise.all([openChat(anna, '私聊', '本杰明'), openChat(ben, '私聊', '安娜')]);
    const folder = await mkdtemp(join(tmpdir(), 'pictures-'));
    const [plan, screenshot] = [join(folder, 'plan.png'), join(folder, 'screenshot.png')];
    // A fully transparent picture, large enough that the app compresses it.
    const dots = randomBytes(4 * 400 * 400).map((it, index) => (index % 4 === 3 ? 0 : it));
    await sharp(dots, { raw: { width: 400, height: 400, channels: 4 } }).toFile(plan);
    await sharp({ create: { width: 1080, height: 8000, channels: 3, background: 'white' } }).toFile(
      screenshot,
    );

    await button(anna, '更多').tap();
    await pickFiles(anna, () => button(anna, '图片').tap(), [plan, screenshot]);
    await count(ben, '图片消息', 2);
    const widthsSeen = () =>
      ben.page
        .locator('img[alt="图片"]')
        .evaluateAll(images => images.map(it => (it as HTMLImageElement).naturalWidth));
    await items(ben, '图片消息').first().tap();
    await ben.until(async () => String((await widthsSeen()).sort()) === '1080,400');

    const addresses = await ben.page
      .locator('img[alt="图片"]')
      .evaluateAll(images => images.map(it => (it as HTMLImageElement).src));
    for (const address of addresses) {
      const picture = sharp(await (await fetch(address.split('?')[0]!)).arrayBuffer());
      const { channels } = await picture.stats();
      assert.ok(
        channels.every(it => it.min > 250),
        `${address} is not white`,
      );
    }
  },
);

journey('cancels, sends and withdraws a voice message', { user: 'anna' }, async (anna, turnOn) => {
  const ben = await turnOn({ user: 'ben' });
  const devicesAreOff = await watchDevices(anna);
  await Promise.all([openChat(anna, '私聊', '本杰明'), openChat(ben, '私聊', '安娜')]);
  await button(anna, '语音').tap();

  let finger = await hold(anna, '按住说话');
  await anna.see('00:01');
  await finger.slide(150);
  await anna.see('松开手指，取消发送');
  await finger.lift('touchCancel');
  await devicesAreOff();

  finger = await hold(anna, '按住说话');
  await anna.see('00:01');
  await finger.slide(150);
  await anna.see('松开取消');
  await finger.slide(20);
  await anna.see('00:03');
  await finger.lift();
  await devicesAreOff();

  await items(ben, /语音消息/).tap();
  await items(ben, /播放中/).waitFor();
  await items(ben, /播放中/).waitFor({ state: 'detached' });
  assert.equal(await items(ben, /语音消息/).count(), 1);

  await items(anna, /语音消息/).click({ delay: 900 });
  await anna.tap('撤回');
  await ben.see('撤回了一条消息');
});

journey('the camera takes a photo and a video, and is off afterwards', { user: 'anna' }, async anna => {
  const devicesAreOff = await watchDevices(anna);
  const isAiming = () => anna.page.waitForFunction(() => document.querySelector('video')?.currentTime);
  await openChat(anna, '私聊', '本杰明');
  await button(anna, '更多').tap();
  await anna.tap('拍摄');
  await isAiming();
  await button(anna, '快门').tap();
  await button(anna, '重拍').tap();
  await isAiming();
  await button(anna, '快门').tap();
  await button(anna, '完成').tap();
  await count(anna, '图片消息', 1);
  const { width, height } = (await items(anna, '图片消息').boundingBox())!;
  assert.ok(width < height, 'the picture should be upright, like the window');
  await devicesAreOff();

  await anna.tap('拍摄');
  await isAiming();
  await hold(anna, '快门').then(async finger => {
    // The recording ends by itself when its time is up.
    await button(anna, '完成').waitFor();
    await finger.lift();
  });
  await devicesAreOff();
  await button(anna, '完成').tap();
  await items(anna, '视频消息')
    .getByText(/00:1[3-5]/)
    .waitFor();
  await items(anna, '视频消息').locator('img[src*="/storage/user/"]').waitFor();

  await anna.tap('拍摄');
  await isAiming();
  await button(anna, '切换摄像头').dblclick();
  await anna.page.goBack();
  await devicesAreOff();
});

journey('buttons on chat cards confirm a stage and open a questionnaire', { user: 'anna' }, async anna => {
  await openChat(anna, '私聊', '许小满');
  const scrollTo = (text: string) => scrollBackTo(anna, list(anna).getByText(text));

  const title = '"}],"url":"';
  const data = { type: 'single_questionnaire_message', params: { title, questionnaireId: 'x' } };
  await anna.sandbox('im', { user: 'anna', send: { from: 'brask_3003', data } });
  await list(anna).getByText(title).waitFor();
  await items(anna, '去填写').first().tap();
  await anna.see('操作失败');

  await scrollTo('“选品”已完成');
  await items(anna, '确认完成').nth(1).tap();
  await anna.see('您已确认交付成功~');
  await items(anna, '确认完成').nth(1).tap();
  await anna.see('该阶段已确认');

  await scrollTo('装修需求问卷');
  await items(anna, '去填写').last().tap();
  const sheet = anna.page.frameLocator('iframe').last();
  for (const answer of ['毛坯新房', '两人', '原木风', '10 到 20 万元', '还没定', '提交'])
    await sheet.getByText(answer, { exact: true }).click();
  await anna.until(async () => (await anna.requests('questionnaireRecord/updateNew')).length);
  await list(anna).evaluate(it => it.scrollTo(0, 0));
  await list(anna).getByRole('listitem').first().getByText('查看结果').tap();
  await anna.page
    .frameLocator('iframe')
    .last()
    .getByRole('radio', { name: '还没定', checked: true })
    .waitFor();
});

journey(
  'old voice messages and videos still open after the cache was cleared',
  { user: 'anna' },
  async anna => {
    const { page } = anna;
    const videoPlays = () =>
      page.waitForFunction(() => Array.from(document.querySelectorAll('video')).some(it => it.currentTime));
    const tapOld = async (name: string | RegExp) => {
      await scrollBackTo(anna, items(anna, name));
      await items(anna, name).first().tap();
    };
    const hearVoice = async () => {
      await tapOld(/语音消息/);
      await items(anna, /播放中/).waitFor();
    };
    await page.context().grantPermissions(['camera', 'microphone']);
    await openChat(anna, '私聊', '许小满');

    await tapOld('点击进入');
    await anna.see('能听到我说话吗');
    await videoPlays();
    await button(anna, '退出视频服务').tap();
    await anna.tap('确定');
    await page.locator('video').waitFor({ state: 'detached' });

    // The latest video has the chat SDK's own message type. The SDK downloads its files, so the cover is a `blob:` URL.
    await hearVoice();
    await tapOld('视频消息');
    await videoPlays();
    await page.goBack();
    await page.locator('video').waitFor({ state: 'detached' });
    await items(anna, '视频消息').first().locator('img[src^="blob:"]').waitFor();

    await page.goBack();
    await list(anna).waitFor({ state: 'detached' });
    await anna.atRest(/^许小满$/);
    await page.goBack();
    await anna.tap('我的');
    await button(anna, '设置').tap();
    await anna.tap('一键清理');
    await anna.atRest('可清理缓存');
    await button(anna, '一键清理').tap();
    await anna.see('清理成功');
    await page.goBack();
    await anna.atRest('退出登录');
    await page.goBack();
    for (const step of ['消息', '私聊', '许小满']) {
      await anna.atRest(new RegExp(`^${step}$`));
      await anna.tap(step);
    }
    await hearVoice();
  },
);

journey(
  'a customer asks the robot, waits in the queue, and an agent replies',
  { user: 'anna' },
  async (anna, turnOn) => {
    await anna.sandbox('service', { leave: 'anna', isOpen: false, playsAgent: false });
    await openChat(anna, '在线客服');
    await anna.tap('订单多久发货？');
    await anna.see('现货在付款后48小时内发出');
    await say(anna, '有人吗');
    await anna.see('当前没有空闲的客服');
    await anna.tap('人工客服');
    await anna.see('人工客服的服务时间');

    await anna.sandbox('service', { isOpen: true, playsAgent: true });
    await anna.tap('人工客服');
    await anna.see('您位于第3位');
    await list(anna).getByRole('listitem').first().getByText('很高兴为您服务').waitFor();

    const staff = await turnOn({ user: 'staff', role: 'staff' });
    await openChat(staff, '安娜');
    await list(staff).getByText('有人吗').waitFor();
    await button(staff, '更多').tap();
    await staff.tap('问卷');
    await staff.tap('风格偏好问卷');
    await staff.tap('确定');
    await staff.see('问卷发送成功');
    await items(anna, '去填写').waitFor();
    assert.equal(await items(staff, '去填写').count(), 0);
  },
);

journey('the text field has its own menu to select, cut and paste', { user: 'anna' }, async anna => {
  await anna.page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await anna.open('/im/chat');
  await field(anna).tap();
  await anna.page.keyboard.insertText('周六见');
  const choose = (name: string) => anna.page.getByRole('menuitem', { name }).tap();
  const reads = (text: string) => anna.until(async () => (await field(anna).textContent()) === text, text);
  await field(anna).click({ button: 'right' });
  await choose('全选');
  await choose('剪切');
  await reads('');
  await field(anna).click({ button: 'right' });
  await choose('粘贴');
  await reads('周六见');
});
