import assert from 'node:assert/strict';

import { list } from './chats';
import { countOf, seeTitle } from './finders';
import { swipe } from './fingers';
import { journey } from './harness';
import type { Phone } from './phone';

const numberOf = (id: number) => `TR2026000${id}`;
const card = ({ page }: Phone, id: number) =>
  page
    .getByTestId('order')
    .filter({ hasText: numberOf(id) })
    .last();
const goBack = ({ page }: Phone) => page.getByRole('button', { name: '返回' }).last().tap();
const seeUnpaid = ({ page }: Phone, count: number) =>
  page
    .getByRole('button', { name: /^待付款/ })
    .getByText(String(count), { exact: true })
    .waitFor();

async function openFromMine(phone: Phone, entry: string) {
  await phone.open();
  await phone.page.getByRole('tab', { name: /^我的/ }).tap();
  await seeUnpaid(phone, 3);
  await phone.tap(entry);
}

async function payAtWeChat(phone: Phone, amount: string) {
  await phone.tap('立即支付');
  await phone.tap('完成');
  await seeTitle(phone, '支付成功');
  await phone.see(`￥${amount}`);
}

journey(
  'a payment updates the list of orders, the order, its payment records and the badge',
  { user: 'anna' },
  async phone => {
    await openFromMine(phone, '待付款');
    const pay = card(phone, 5005).getByText('去支付');
    await pay.tap();
    await phone.tap('取消支付');
    await phone.see('支付失败');
    await pay.tap();
    await payAtWeChat(phone, '2124.0');
    await phone.page.goBack();
    await card(phone, 5005).waitFor({ state: 'detached' });

    await phone.page.getByRole('tab', { name: /^进行中/ }).tap();
    await phone.tap(`订单编号: ${numberOf(5005)}`);
    await phone.tap('￥2360.00');
    await phone.see('-￥236.00');
    await phone.see('-￥2124.00');
    await goBack(phone);
    await phone.page.getByText('-￥236.00').waitFor({ state: 'detached' });
    await goBack(phone);
    await phone.page.getByText('订单信息').waitFor({ state: 'detached' });
    await goBack(phone);
    await seeUnpaid(phone, 2);
  },
);

journey('an order is paid in stages, from its page and from its quotation', { user: 'anna' }, async phone => {
  const { page } = phone;
  await phone.open('/myOrderPage');
  await page.getByRole('tab', { name: /^进行中/ }).tap();
  await phone.atRest(numberOf(5006));
  await phone.tap(`订单编号: ${numberOf(5006)}`);
  await phone.see('￥5161.20');
  await page.getByText('总额').locator('..').getByText('¥ 8602.00').waitFor();
  await phone.tap('去支付');
  await payAtWeChat(phone, '3010.7');
  await page.goBack();
  await phone.see('￥6451.50');

  await phone.tap('查看报价单');
  await page.locator('iframe[title="网页"]').last().contentFrame().getByText('支付竣工款 ¥2150.50').tap();
  await payAtWeChat(phone, '2150.5');
  await phone.tap('联系客服');
  await phone.see(`订单编号：${numberOf(5006)}`);
  await phone.see('发送订单');
  await page.goBack();
  await phone.see('￥8602.00');
});

journey(
  'a swipe on the products of an order scrolls them, and a swipe elsewhere changes the tab',
  { user: 'anna' },
  async phone => {
    const selected = (name: RegExp) => phone.page.getByRole('tab', { name, selected: true }).waitFor();
    const last = card(phone, 5007).getByText('软包餐椅');
    await phone.open('/myOrderPage');
    await phone.page.getByRole('tab', { name: /^进行中/ }).tap();
    await selected(/^进行中/);
    await phone.atRest(numberOf(5007));
    await swipe(phone.page, [260, 200], [40, 200]);
    await phone.atRest('软包餐椅');
    const { x } = (await last.boundingBox())!;
    assert.ok(x > 0 && x < 260, `the last picture is at ${x}`);
    await selected(/^进行中/);
    await swipe(phone.page, [340, 120], [40, 120]);
    await selected(/^已完成/);
  },
);

journey('cancelling fails offline, and a double tap cancels an order once', { user: 'anna' }, async phone => {
  const { page } = phone;
  const dialog = page.getByText('确认取消订单吗？');
  await openFromMine(phone, '待付款');
  await card(phone, 5001).getByText('取消订单', { exact: true }).tap();
  await phone.goOffline();
  await phone.tap('确定');
  await dialog.waitFor({ state: 'detached' });
  await card(phone, 5001).getByText('待付款').waitFor();
  await phone.goOffline(false);

  await phone.spoil({ path: '/app/order/updateOrderStatus', delay: 1000 });
  await phone.tap(`订单编号: ${numberOf(5001)}`);
  await phone.see('订单信息');
  await phone.tap('取消订单');
  await page.getByText('确定').dblclick();
  await seeTitle(phone, '已取消');
  assert.equal(await countOf(phone, 'updateOrderStatus'), 1);
  await dialog.waitFor({ state: 'detached' });
  await page.goBack();
  await card(phone, 5001).waitFor({ state: 'detached' });
  await page.getByText('订单信息').waitFor({ state: 'detached' });
  await goBack(phone);
  await seeUnpaid(phone, 2);
});

journey(
  'the list shows a cancelled order whose page was left during the request',
  { user: 'anna' },
  async phone => {
    await phone.open('/myOrderPage');
    await phone.tap(`订单编号: ${numberOf(5001)}`);
    await phone.see('订单信息');
    await phone.spoil({ path: '/app/order/updateOrderStatus', delay: 2000 });
    await phone.tap('取消订单');
    await phone.tap('确定');
    for (const text of ['确认取消订单吗？', '订单信息']) {
      await phone.page.goBack();
      await phone.page.getByText(text).waitFor({ state: 'detached' });
    }
    await card(phone, 5001).getByText('已取消').waitFor();
  },
);

/** Simulates the user's return from another app. */
const comeBack = ({ page }: Phone) =>
  page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

journey('an unpaid order in the list is cancelled when its time is up', { user: 'anna' }, async phone => {
  await phone.open('/myOrderPage');
  await card(phone, 5001).getByRole('timer').waitFor();
  await phone.sandbox('deadline', { orderId: 5001, seconds: 5 });
  await comeBack(phone);
  await card(phone, 5001).getByText('已取消').waitFor();
  assert.equal(await card(phone, 5001).getByRole('button').count(), 0);
  await card(phone, 5005).getByRole('timer').waitFor();
});

journey('the page of an order reloads when the user returns to the app', { user: 'anna' }, async phone => {
  await phone.open('/myOrderPage');
  await phone.tap(`订单编号: ${numberOf(5001)}`);
  await seeTitle(phone, '待付款');
  await phone.sandbox('deadline', { orderId: 5001, seconds: 0 });
  await comeBack(phone);
  await seeTitle(phone, '已取消');
});

/** Pays as the same user on another phone. */
async function payElsewhere(phone: Phone, orderId: number) {
  const session = (await phone.sandbox('session', { user: 'anna' })) as Record<string, string>;
  const { SCN: accessToken } = JSON.parse(session['secure/zt_login']!) as { SCN: string };
  const { origin } = new URL(phone.page.url());
  const post = async (path: string, body: object) => {
    const headers = { 'content-type': 'application/json', accessToken };
    const reply = await fetch(origin + path, { method: 'POST', headers, body: JSON.stringify(body) });
    return (await reply.json()) as { data: { wechatPayApp: object } };
  };
  const { data } = await post('/app/order/createAppOrder', {
    orderPayRecordDTO: { id: orderId + 1000, orderId },
  });
  await post('/wechat/pay', { ...data.wechatPayApp, isConfirmed: true });
}

journey('an order paid on another phone does not open WeChat again', { user: 'anna' }, async phone => {
  await phone.open('/myOrderPage');
  await phone.tap(`订单编号: ${numberOf(5001)}`);
  await seeTitle(phone, '待付款');
  await payElsewhere(phone, 5001);
  await phone.tap('去支付');
  await seeTitle(phone, '进行中');
  assert.equal(await phone.page.getByText('微信支付').count(), 0);
});

journey(
  'the page of an order reloads when the user returns from the chat with the customer service',
  { user: 'anna' },
  async phone => {
    await phone.open('/myOrderPage');
    await phone.tap(`订单编号: ${numberOf(5001)}`);
    await phone.tap('联系客服');
    await phone.see('发送订单');
    await payElsewhere(phone, 5001);
    await phone.page.goBack();
    await seeTitle(phone, '进行中');
  },
);

journey('a cancellation whose reply got lost shows the order as cancelled', { user: 'anna' }, async phone => {
  phone.expectError(/updateOrderStatus/);
  await phone.open('/myOrderPage');
  await phone.tap(`订单编号: ${numberOf(5001)}`);
  await seeTitle(phone, '待付款');
  await phone.spoil({ path: '/app/order/updateOrderStatus', cut: true, times: 1 });
  await phone.tap('取消订单');
  await phone.tap('确定');
  await phone.page.getByText('确认取消订单吗？').waitFor({ state: 'detached' });
  await seeTitle(phone, '已取消');
});

journey('an order can be sent into a chat from its page or from the list', { user: 'anna' }, async phone => {
  const { page } = phone;
  const title = page.getByText('请选择您要咨询的订单');
  const row = page.getByTestId('order to send').filter({ hasText: numberOf(4914) });
  await phone.open('/myBuyingOrderDetail');
  await phone.tap('联系客服');
  await phone.tap('发送订单');
  await list(phone).getByText(numberOf(5002)).waitFor();

  await phone.tap('选择订单');
  await phone.tap(`订单编号: ${numberOf(5001)}`);
  await title.waitFor({ state: 'detached' });

  await phone.tap('选择订单');
  await phone.atRest(numberOf(5001));
  await phone.until(async () => {
    // Rest before lifting the finger, or the list's momentum would scroll past the row.
    await swipe(page, [180, 750], [180, 350], () => page.waitForTimeout(100));
    return row.count();
  });
  await phone.atRest(numberOf(4914));
  const refused = JSON.stringify({ code: 400, message: '会话已结束' });
  await phone.spoil({ path: '/app/order/shareOrderCard', status: 200, body: refused, times: 1 });
  await row.getByText('发送订单').tap();
  await phone.see('会话已结束');
  await row.getByText('发送订单').tap();
  await phone.see('发送成功');
  await title.waitFor({ state: 'detached' });
  await list(phone).getByText(numberOf(4914)).waitFor();
});

journey('the attachments of an order open', { user: 'anna' }, async phone => {
  await phone.open('/myBuyingOrderDetail');
  const [tab] = await Promise.all([phone.page.waitForEvent('popup'), phone.tap('全屋设计报价单.pdf')]);
  await tab.close();
  await phone.tap('客厅效果图.BMP');
  await phone.see('1/1');
});
