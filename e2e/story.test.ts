// One long path through the whole app, without opening pages by URL. Each step depends on the ones before it.
import assert from 'node:assert/strict';
import { join } from 'node:path';

import { root } from '../scripts/setup.mjs';
import { list, say } from './chats';
import { button, field, gone, inPage, tab, title } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const FIRST_NUMBER = '13912345678';
const NEXT_NUMBER = '13987654321';
const HOUSE = '香樟公寓';
const CASE = /^89㎡马卡龙客厅/;
const DESIGNER = '林屿';
const TABLE = /^岩板餐桌/;
/** Personal data of the first user, which the device keeps until the log-out. */
const FIRST_TRACES = [FIRST_NUMBER, '用户5678', 'brask_10001', 'bare.webp'];

const toTab = (phone: Phone, name: string) => tab(phone, name).tap();

/** Taps the back arrow of the top page and waits until that page has closed. */
async function back(phone: Phone, arrow = button(phone, '返回')) {
  const element = (await arrow.elementHandle())!;
  await arrow.tap();
  await phone.until(() => element.evaluate(it => !it.isConnected).catch(() => true), 'the page to close');
}

const leaveWebPage = (phone: Phone) => back(phone, inPage(phone).getByRole('button', { name: '返回' }));

/** All keys, values and file names that the app stores on the device. */
const kept = ({ page }: Phone) =>
  page.evaluate<string>(`(async () => {
    const names = async folder => (await Promise.all((await Array.fromAsync(folder.values()))
      .map(it => (it.kind === 'file' ? it.name : names(it))))).flat();
    return JSON.stringify([localStorage, await names(await navigator.storage.getDirectory())]);
  })()`);

async function signUp(phone: Phone, number: string) {
  await toTab(phone, '我的');
  await field(phone, '手机号').fill(number);
  await phone.tap('获取验证码');
  await phone.see(/您的验证码是/);
  const { code } = await phone.sandbox('sms', { phone: number });
  await field(phone, '验证码').fill(code!);
  await button(phone, '登录').tap();
  await field(phone, '手机号').waitFor({ state: 'detached' });
  await phone.until(async () => (await kept(phone)).includes('brask_'), 'the platform to confirm the user');
  await toTab(phone, '我的');
  await phone.see(`用户${number.slice(-4)}`);
}

async function chooseRegion(phone: Phone, opener: string) {
  await phone.tap(opener);
  await phone.atRest('请选择所在地区');
  for (const name of ['杭州市', '西湖区']) await phone.tap(name);
  await gone(phone, '请选择所在地区');
}

async function addHouse(phone: Phone) {
  await phone.tap('添加家');
  await chooseRegion(phone, '请选择城市');
  await field(phone, '小区名称').fill(HOUSE);
  await field(phone, '房屋面积').fill('96');
  for (const text of ['完成', '下一步', '二人世界', '完成']) await phone.tap(text);
  await gone(phone, '创建房屋');
  await button(phone, new RegExp(HOUSE)).waitFor();
}

async function collectCase(phone: Phone) {
  await toTab(phone, '首页');
  await button(phone, CASE).tap();
  await button(phone, '收藏 261').tap();
  await button(phone, '已收藏 262').waitFor();
}

/** Opens the designer's profile from the case, writes to the designer, and returns to the case. */
async function askDesigner(phone: Phone) {
  await button(phone, '作者主页').tap();
  await toTab(phone, '服务');
  await phone.atRest('Ta的服务');
  await phone.page.getByRole('button', { name: '去购买' }).first().tap();
  await inPage(phone).getByText(DESIGNER).waitFor();
  await inPage(phone).getByText('咨询设计师').tap();
  await title(phone, DESIGNER).waitFor();
  await say(phone, `${HOUSE}的房子可以设计吗？`);
  await list(phone)
    .getByRole('button', { name: `${DESIGNER}的头像` })
    .first()
    .waitFor();

  await button(phone, '更多').tap();
  const [chooser] = await Promise.all([phone.page.waitForEvent('filechooser'), button(phone, '图片').tap()]);
  await chooser.setFiles(join(root, 'sandbox/media/sites/bare.webp'));
  await list(phone).getByRole('button', { name: '图片消息' }).waitFor();
  // The designer's automatic reply shows that the picture has arrived.
  await list(phone)
    .getByRole('button', { name: `${DESIGNER}的头像` })
    .nth(1)
    .waitFor();

  await back(phone);
  await leaveWebPage(phone);
  await back(phone);
}

async function buyTable(phone: Phone) {
  await phone.tap(TABLE);
  await inPage(phone).getByText('立即购买').tap();
  await button(phone, /立即购买/).tap();
  await phone.tap('添加收货地址');
  await field(phone, '收货人').fill('苏晴');
  await field(phone, '手机号码').fill(FIRST_NUMBER);
  await field(phone, '详细地址').fill('5幢602');
  await chooseRegion(phone, '省市区县、乡镇等');
  await button(phone, '保存并使用').tap();
  await title(phone, '新建收货地址').waitFor({ state: 'detached' });
  await button(phone, '去付款').tap();
  await phone.tap('立即支付');
  await phone.tap('完成');
  await title(phone, '支付成功').waitFor();
  await phone.tap('暂不联系');
}

async function findOrder(phone: Phone) {
  await toTab(phone, '我的');
  await phone.tap('进行中');
  await phone.atRest(/^订单编号/);
  await phone.tap(TABLE);
  await button(phone, /实付\s*￥2680\.00/).waitFor();
  await phone.see(/苏晴/);
  await phone.see(HOUSE);
  await back(phone);
  await back(phone);
}

async function findWorker(phone: Phone) {
  await toTab(phone, '首页');
  await phone.tap('找工人');
  await inPage(phone).getByText('立即找工人').tap();
  await phone.tap('选择施工位置');
  await phone.see('平层/96.0㎡');
  for (const text of ['确定', '不确定时间', '选择施工项/工种']) await phone.tap(text);
  await phone.atRest('工种选择');
  await phone.tap('泥瓦工');
  await gone(phone, '工种选择');
  await phone.tap('暂时没有了');
  await phone.atRest('王建国');
  await phone.page.getByRole('button', { name: '立即咨询' }).first().tap();
  await title(phone, '王建国').waitFor();
  await phone.see('装修意向单');
  await back(phone);
  await back(phone);
  await leaveWebPage(phone);
}

/** Waits until this number of videos plays with sound. */
const hears = ({ page }: Phone, wanted: number) =>
  page.waitForFunction(
    count =>
      [...document.querySelectorAll('video')].filter(
        it => !it.paused && !it.muted && it.volume > 0 && it.currentTime > 0,
      ).length === count,
    wanted,
  );

async function watchLive(phone: Phone) {
  await phone.tap('奶油风客厅配色课');
  await button(phone, '知夏聊设计').waitFor();
  await hears(phone, 1);
  // The guide for new users closes by itself.
  await gone(phone, '我知道了');
}

/** Answers a video call while the live room is open, and checks that the room is muted until the call ends. */
async function takeCall(phone: Phone) {
  await phone.sandbox('call', { user: FIRST_NUMBER, from: 'designer', video: true });
  await phone.see('邀请您进行视频通话');
  await phone.atRest('接听');
  // Press as long as a person does, so that the button renders its pressed state.
  await button(phone, '接听').click({ delay: 200 });
  const picture = phone.page.getByTestId('video brask_3001').last().locator('video');
  await phone.until(
    () => picture.evaluate((it: HTMLVideoElement) => it.currentTime > 0),
    "the caller's video",
  );
  await hears(phone, 0);
  await button(phone, '取消').tap();
  await button(phone, '收起').waitFor({ state: 'detached' });
  await hears(phone, 1);
}

/** Opens a list from the Mine tab, checks that it contains the text, and goes back. */
async function findIn(phone: Phone, entry: string, text: string | RegExp) {
  await phone.tap(entry);
  await phone.page.getByRole('tab', { name: /^全部，/ }).waitFor();
  // Covered pages still contain their texts, but only the top page's can be tapped.
  await phone.page.getByText(text).filter({ visible: true }).last().tap({ trial: true });
  await back(phone);
}

async function signOut(phone: Phone) {
  await phone.logOut();
  await phone.page.getByRole('tab', { name: '首页', selected: true }).waitFor();
  await button(phone, '返回直播间').waitFor({ state: 'detached' });
  await hears(phone, 0);
}

async function findNoTracesOfFirstUser(phone: Phone) {
  await button(phone, '添加家').waitFor();
  await findIn(phone, '我的收藏', '您还没收藏任何内容哦~');
  await findIn(phone, '全部订单', '您还没有相关订单~');
  await toTab(phone, '消息');
  await button(phone, '系统消息').waitFor();
  await toTab(phone, '首页');
  // The number still includes the first user's favourite, but the case is not marked as a favourite of the second user.
  const star = phone.page.getByRole('button', { name: '收藏', exact: true });
  await star.filter({ hasText: '262' }).waitFor();
  // Hidden tabs stay in the document, so this reads all three.
  assert.doesNotMatch((await phone.page.locator('#root').textContent())!, /用户5678|香樟|私聊|订单已付款/);
  for (const it of [...FIRST_TRACES, HOUSE, '苏晴'])
    assert.ok(!(await kept(phone)).includes(it), `${it} is still stored after the log-out`);
}

journey(
  'a new user tries the whole app and logs out, and the next user finds none of their data',
  { isFirstStart: true, timeLimit: 480_000 },
  async phone => {
    await phone.launch();
    await phone.tap('同意');
    await signUp(phone, FIRST_NUMBER);
    await addHouse(phone);
    await collectCase(phone);
    await askDesigner(phone);
    await buyTable(phone);
    await findOrder(phone);
    await findWorker(phone);
    await watchLive(phone);
    await takeCall(phone);

    // The live room continues in its floating window while the user checks what the steps above have left.
    await button(phone, '退出直播间').tap();
    await button(phone, '返回直播间').waitFor();
    await toTab(phone, '消息');
    await button(phone, /私聊/).waitFor();
    await phone.see('您的订单已付款');
    await toTab(phone, '我的');
    await findIn(phone, '我的收藏', CASE);
    for (const it of FIRST_TRACES) assert.ok((await kept(phone)).includes(it), `${it} is not stored`);

    await signOut(phone);
    await signUp(phone, NEXT_NUMBER);
    await findNoTracesOfFirstUser(phone);
  },
);
