// The whole app in one go: no address is typed and the app is not started again, so every step stands on the last.
import assert from 'node:assert/strict';
import { join } from 'node:path';

import { root } from '../scripts/setup.mjs';
import { list, say } from './chats';
import { journey } from './harness';
import { seesRoom } from './live_room';
import type { Phone } from './phone';

const HER_NUMBER = '13912345678';
const NEXT_NUMBER = '13987654321';
const HER_CASE = /^89㎡马卡龙客厅/;

const button = ({ page }: Phone, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last();
const field = ({ page }: Phone, name: string) => page.getByRole('textbox', { name }).last();
const title = ({ page }: Phone, name: string) => page.getByRole('heading', { name, exact: true }).last();
const web = ({ page }: Phone) => page.locator('iframe[title="网页"]').last().contentFrame();
const gone = ({ page }: Phone, text: string) =>
  page.getByText(text, { exact: true }).waitFor({ state: 'detached' });
const toTab = ({ page }: Phone, name: string) => page.getByRole('tab', { name: new RegExp(name) }).first().tap();

/** Taps the arrow of the uppermost page, and waits until that page has gone. */
async function back(phone: Phone, arrow = button(phone, '返回')) {
  const element = (await arrow.elementHandle())!;
  await element.tap();
  await phone.until(() => element.evaluate(it => !it.isConnected).catch(() => true), 'the page to close');
}

async function signUp(phone: Phone, number: string) {
  const { page } = phone;
  await toTab(phone, '我的');
  await field(phone, '手机号').fill(number);
  await page.getByRole('checkbox').last().check();
  await phone.tap('获取验证码');
  const question = await page.getByText(/\d \+ \d = \?/).textContent();
  const sum = question!.match(/\d+/g)!.reduce((total, it) => total + Number(it), 0);
  await button(phone, String(sum)).tap();
  await phone.see(/\(\d+\)秒重发/);
  const { code } = await phone.sandbox('sms', { phone: number });
  await field(phone, '验证码').fill(code!);
  await button(phone, /^登录/).tap();
  await field(phone, '手机号').waitFor({ state: 'detached' });
  await toTab(phone, '我的');
  await phone.see(`用户${number.slice(-4)}`);
}

journey('a home owner from her first start to her last, and whoever comes after her', { isFirstStart: true }, async phone => {
  await phone.launch();
  await phone.tap('同意');
  await signUp(phone, HER_NUMBER);
  await phone.page.screenshot({path:'.cache/try/story/1.png'});
  console.log(await phone.page.locator('body').ariaSnapshot());
});
