/*
 * Covers the ways into and out of an account: by text message, by password, by keyboard alone,
 * after errors and with a second device. The helpers fill the forms but leave the agreement to the
 * caller, who has to tick it once per form where it is needed. Codes come from the sandbox, and a
 * success is confirmed on the Mine tab. Several journeys also look at localStorage and at the
 * session token of the recorded requests, as leftovers of a former user or of a failed login would
 * not show on the screen.
 */
import assert from 'node:assert/strict';

import { button } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const ANNA = '13800001001';
const BEN = '13800001002';
const LOGIN_SDK = 'com.zentro.mcp.plugin/ZLoginPlugin';

/**
 * Rules are stored under "channel/method" and live in the page, so loading the page anew drops
 * those set by evaluate.
 */
type WithChannels = typeof globalThis & { channels: { rules: Record<string, object> } };

const field = (phone: Phone, label: string) => phone.page.getByLabel(label, { exact: true }).last();
/**
 * A tap toggles the box, so a second call on the same form would withdraw the consent.
 */
const agree = (phone: Phone) => phone.page.getByRole('checkbox').last().tap();

/**
 * The name and the rule travel as arguments, because the callback runs in the browser and cannot
 * see this scope. void keeps the rule from being sent back as a result.
 */
const setSdkRule = (phone: Phone, method: string, rule: object) =>
  phone.page.evaluate(([name, it]) => void ((globalThis as WithChannels).channels.rules[name] = it), [
    method,
    rule,
  ] as const);

/**
 * Reads the numbers out of the question: "3 + 4 = ?" gives "3" and "4", summed to "7". With right
 * set it taps the first button that contains the sum, otherwise the first one without it.
 */
async function answerCaptcha(phone: Phone, { right }: { right: boolean }) {
  const question = await phone.page.getByText(/\d \+ \d = \?/).textContent();
  const sum = String(question!.match(/\d+/g)!.reduce((total, it) => total + Number(it), 0));
  const choices = phone.page.getByRole('dialog', { name: '安全验证' }).getByRole('button', { name: /^\d+$/ });
  await choices
    .filter(right ? { hasText: sum } : { hasNotText: sum })
    .first()
    .tap();
}

/** The height of the status bar on iPhones with a home button. The browser shows the page without one. */
const SMALL_STATUS_BAR = 20;

/** Waits for the tabs and opens the Mine tab, which shows the logged-in user. */
async function openMine(phone: Phone) {
  await phone.page.getByRole('tab', { name: '首页', selected: true }).waitFor();
  await phone.page.getByRole('tab', { name: /我的/ }).tap();
}

/**
 * Does not tick the agreement, which has to be done before.
 */
async function signInWithPassword(phone: Phone, number: string, password: string) {
  await field(phone, '手机号').fill(number);
  await field(phone, '密码').fill(password);
  await button(phone, '登录/注册').tap();
}

journey('registers a new phone number by text message, and stays logged in', async phone => {
  const number = '13912345678';
  await phone.open('/loginCode');
  await field(phone, '手机号').fill(`+86 ${number}`);
  // The first tap, without the agreement, must give the reminder. The captcha comes only after the
  // box is ticked.
  await phone.tap('获取验证码');
  await phone.see('请勾选服务协议!');
  await agree(phone);
  await phone.outlastTapGuard();
  await phone.tap('获取验证码');
  await answerCaptcha(phone, { right: false });
  await phone.see('验证失败，请再试一次');
  await answerCaptcha(phone, { right: true });
  await phone.see(/\(\d+\)秒重发/);

  await field(phone, '验证码').fill('000000');
  await field(phone, '验证码').press('Enter');
  await phone.see('验证码错误，请重新输入');
  // Asks for the code under the bare number, although the field was filled with the prefix +86.
  const { code } = await phone.sandbox('sms', { phone: number });
  await field(phone, '验证码').fill(code!);
  await field(phone, '验证码').press('Enter');
  await phone.see('登录成功');
  await openMine(phone);
  // The default name ends with the last four digits of the number: 13912345678 gives 5678.
  await phone.see('用户5678');
  // The login is stored some time after the message appears. Loading the page before that would
  // test a login that was not saved yet.
  await phone.until(() => phone.page.evaluate(() => localStorage.getItem('preferences/loginUserInfo')));

  await phone.open();
  await openMine(phone);
  await phone.see('用户5678');
});

journey('logs in by keyboard alone, and keeps the input while the agreement is open', async phone => {
  const { keyboard } = phone.page;
  const focus = (role: 'checkbox' | 'link') => phone.page.getByRole(role).last().focus();
  await phone.open('/loginPassword');
  await field(phone, '密码').waitFor();
  // The form has to focus the phone number by itself, since the keys below go to whatever has the
  // focus.
  await phone.page.locator('input:focus').waitFor();
  await keyboard.type(ANNA);
  // One Tab stop lies between the phone number and the password, hence two presses.
  await keyboard.press('Tab');
  await keyboard.press('Tab');
  await keyboard.type('anna1001');
  await focus('checkbox');
  await keyboard.press('Space');
  await focus('link');
  await keyboard.press('Enter');
  await phone.page.frameLocator('iframe').getByText('一、账号').waitFor();
  await phone.page.goBack();
  await phone.page.locator('iframe').waitFor({ state: 'detached' });
  // Enter can log in only if the number, the password and the tick have all survived the visit to
  // the agreement.
  await field(phone, '密码').press('Enter');
  await openMine(phone);
  await phone.see('安娜');
});

journey("the next user finds no data of the previous one if the SDK's log-out fails", async phone => {
  phone.expectError(/401.*queryToBePaidOrderNum/);
  await phone.open('/loginPassword');
  await agree(phone);
  await signInWithPassword(phone, ANNA, 'anna1001');
  await openMine(phone);
  await phone.see('安娜');

  // Delays the reply to a request of Anna until after her log-out.
  await phone.spoil({ path: '/app/order/queryToBePaidOrderNum', delay: 3000, times: 1 });
  await phone.open();
  await openMine(phone);
  // Set after the page has loaded, as a new load would discard the rule. The app has to forget the
  // user although the SDK reports an error.
  await setSdkRule(phone, `${LOGIN_SDK}/logOut`, { error: { code: 'DOWN' } });
  // The token of the first request that carries one; it later tells Anna's requests from those of
  // the next user.
  const annasSession = (await phone.requests('/app/')).find(it => it.headers.accesstoken)?.headers
    .accesstoken;
  await phone.logOut();
  await phone.page.getByRole('tab', { name: '首页', selected: true }).waitFor();
  const storage = () => phone.page.evaluate(() => JSON.stringify(localStorage));
  // Neither her name nor the digits 1001, which end both her phone number and her password, may
  // remain in the storage.
  assert.doesNotMatch(await storage(), /安娜|1001/);

  await phone.page.getByRole('tab', { name: /我的/ }).tap();
  // Gives "+86 138 00001002", a number with a prefix and a gap, which the form has to accept.
  await field(phone, '手机号').fill(`+86 ${BEN.slice(0, 3)} ${BEN.slice(3)}`);
  await phone.tap('获取验证码');
  await phone.see(/您的验证码是/);
  const { code } = await phone.sandbox('sms', { phone: BEN });
  // The space after the code must not make it wrong.
  await field(phone, '验证码').fill(`${code} `);
  // On a small iPhone the number keyboard leaves only 407 of the 667 points free, and has no key that closes it.
  const { y, height } = (await button(phone, '登录').boundingBox())!;
  // The browser draws no status bar, so its 20 points are added: the button has to end at 387 or
  // above to stay within 407.
  assert.ok(y + height + SMALL_STATUS_BAR <= 407, 'the on-screen keyboard would cover the login button');
  await button(phone, '登录').tap();
  await field(phone, '手机号').waitFor({ state: 'detached' });
  // Waits for a login record under another token than Anna's, so that the checks below see the new
  // session at work.
  await phone.until(async () =>
    (await phone.requests('userLoginRecord/insert')).some(it => it.headers.accesstoken !== annasSession),
  );
  await openMine(phone);
  await phone.see('本杰明');
  assert.doesNotMatch(await storage(), /安娜|13800001001/);
  // Anna's delayed reply must not put her unpaid orders on the tab of the next user.
  assert.equal(await phone.page.getByRole('tab', { name: /待付款/ }).count(), 0);

  // The order query is left out, because one of its requests belongs to Anna. From the login
  // exchange on, all other requests have to share one token.
  const calls = (await phone.requests('/app/')).filter(it => !it.url.includes('queryToBePaidOrderNum'));
  const exchange = calls.findIndex(it => it.url.endsWith('oauth/zentro/login'));
  const sessions = new Set(calls.slice(exchange).map(it => it.headers.accesstoken));
  assert.equal(sessions.size, 1, 'requests after the login use more than one session');
});

journey('after a network error during the login, the user can retry with the same input', async phone => {
  phone.expectError(/ERR_/);
  const stored = () => phone.page.evaluate(() => localStorage.getItem('preferences/loginUserInfo'));
  await phone.open('/loginPassword');
  await agree(phone);
  // Breaks the connection during one login request. The failed attempt must store nothing, so the
  // entry stays null.
  await phone.spoil({ path: '/app/oauth/login', cut: true, times: 1 });
  await signInWithPassword(phone, ANNA, 'anna1001');
  await phone.see('网络异常.请检查你的网络.');
  assert.equal(await stored(), null);

  await phone.goOffline();
  // Lets the first message go away, or the wait after the next attempt would be satisfied by the
  // old one.
  await phone.page.getByText('网络异常.请检查你的网络.').waitFor({ state: 'detached' });
  await phone.outlastTapGuard();
  await button(phone, '登录/注册').tap();
  await phone.see('网络异常.请检查你的网络.');
  assert.equal(await stored(), null);

  await phone.goOffline(false);
  await phone.outlastTapGuard();
  // Nothing has been filled in again: the form has kept the number, the password and the tick
  // through both failures.
  await button(phone, '登录/注册').tap();
  await openMine(phone);
  await phone.see('安娜');
});

journey('a login on another device ends the session on this one', { user: 'anna' }, async (first, turnOn) => {
  first.expectError(/401/);
  await first.open();
  await openMine(first);
  await first.see('安娜');
  const second = await turnOn();
  await second.open('/loginPassword');
  await agree(second);
  await signInWithPassword(second, ANNA, 'anna1001');
  await second.see('登录成功');

  // The end of the session can arrive as a notice of the chat service or as a refused request.
  // Either may come first, so both texts are accepted.
  await first.see(/您的账号已在其他设备登录|登录已过期，请重新登录/);
  await first.tap('确定');
  await field(first, '手机号').waitFor();
  // The newer login has to outlive the end of the older one.
  await openMine(second);
  await second.see('安娜');
});

journey('a captcha that fails to load shows an error and can be retried', async phone => {
  phone.expectError(/503/);
  await phone.open('/loginCode');
  await agree(phone);
  await field(phone, '手机号').fill(ANNA);
  await phone.spoil({ path: '/captcha/question', status: 503, body: '{}', times: 1 });
  await phone.tap('获取验证码');
  await phone.see('加载验证码出现错误');
  await phone.outlastTapGuard();
  await phone.tap('获取验证码');
  await phone.page.getByText(/= \?/).waitFor();
  // Going back closes the unanswered captcha, and without an answer no text message may be
  // requested.
  await phone.page.goBack();
  await phone.page.getByText(/= \?/).waitFor({ state: 'detached' });
  assert.equal((await phone.requests('sms/sendSms')).length, 0);
});
