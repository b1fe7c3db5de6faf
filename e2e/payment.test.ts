import assert from 'node:assert/strict';

import { button, countOf, inPage, seeTitle } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const UNPAID = JSON.stringify({ code: 1, data: { payStatus: 0 } });

/** Presses a button of the sandbox's web page, which then sends this request to the app. */
const ask = (phone: Phone, request: string) => inPage(phone).getByText(request, { exact: true }).tap();

const WAYS_OUT = [
  { name: 'completed', taps: ['立即支付', '完成'], page: '支付成功' },
  { name: 'completed, but WeChat sends no reply', taps: ['立即支付', '切换回应用'], page: '支付成功' },
  { name: 'cancelled', taps: ['取消支付'], page: '待付款' },
  { name: 'failed', taps: ['用零钱支付', '返回商家'], page: '待付款' },
  { name: 'left open, and WeChat sends no reply', taps: ['切换回应用'], page: '待付款' },
];

for (const { name, taps, page } of WAYS_OUT)
  journey(`shows "${page}" when a payment is ${name}`, { user: 'anna' }, async phone => {
    await phone.open('/webview/home');
    await ask(phone, 'pay');
    for (const text of taps) await phone.tap(text);
    if (page === '待付款') await phone.see('支付失败');
    await seeTitle(phone, page);
    // The result has replaced the page that asked for the payment, but not the tabs.
    await phone.page.goBack();
    await phone.page.getByRole('tab', { name: '首页' }).waitFor();
    assert.equal(await countOf(phone, 'createAppOrder'), 1);
  });

journey('the result shows even if the user closes the loading overlay', { user: 'anna' }, async phone => {
  await phone.open('/webview/home');
  await phone.spoil({ path: '/app/order/queryAppOrderPayResult', status: 200, body: UNPAID, times: 2 });
  await ask(phone, 'pay 待付款');
  await phone.tap('立即支付');
  await phone.tap('完成');
  await phone.see('获取支付结果中…');
  await phone.page.goBack();
  await phone.page.getByText('获取支付结果中…').waitFor({ state: 'detached' });
  assert.equal(await phone.page.getByText('支付失败').count(), 0);
  await seeTitle(phone, '支付成功');
  assert.equal(await countOf(phone, 'queryAppOrderPayResult'), 3);
});

journey('a double tap on "pay" creates only one order', { user: 'anna' }, async phone => {
  await phone.open('/webview/home');
  await inPage(phone)
    .getByText('pay', { exact: true })
    .evaluate((button: HTMLElement) => {
      button.click();
      button.click();
    });
  await phone.tap('取消支付');
  await phone.see('支付失败');
  assert.equal(await countOf(phone, 'createAppOrder'), 1);
});

journey(
  'the next start reports a payment that was made after the system had killed the app',
  { user: 'anna' },
  async phone => {
    await phone.open('/shopTogether');
    await button(phone, '去付款').tap();
    await phone.tap('立即支付');
    await phone.see('完成');
    await phone.launch();
    await phone.see('￥1836.0');
    await phone.tap('暂不联系');
    await phone.page.getByRole('tab', { name: '首页' }).waitFor();
  },
);

journey(
  'shows that a payment is being confirmed while offline, and loads the order once the server answers',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    phone.expectError(/ERR_FAILED/);
    await phone.open('/shopTogether');
    await button(phone, '去付款').tap();
    await phone.tap('立即支付');
    await phone.see('完成');
    // All requests fail, but the browser does not report that it is offline.
    await page.route(/^http/, route => route.abort());
    await phone.tap('完成');
    await phone.see('页面出走了~');
    await phone.see('支付结果确认中，请稍后查看订单');
    await phone.see('网络异常.请检查你的网络.');
    await page.unroute(/^http/);
    await phone.see('支付成功');
    await seeTitle(phone, '进行中');
  },
);

journey('an order whose reply got lost is not created a second time', { user: 'anna' }, async phone => {
  phone.expectError(/createAppOrder/);
  await phone.open('/shopTogether');
  await phone.spoil({ path: '/app/order/createAppOrder', cut: true, times: 1 });
  await button(phone, '去付款').tap();
  await phone.see('网络异常.请检查你的网络.');
  await phone.outlastTapGuard();
  await button(phone, '去付款').tap();
  await phone.tap('立即支付');
  await phone.tap('完成');
  await seeTitle(phone, '支付成功');
  await phone.see('￥1836.0');
  // Only one order exists, and it is paid.
  await phone.open('/myOrderPage');
  await phone.see('TR20260005012');
  assert.equal(await phone.page.getByText('TR20260005013').count(), 0);
});

journey(
  'a payment that WeChat never showed is reported as failed when the user returns to the app',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    await phone.open('/webview/home');
    await page.evaluate(() => {
      const { channels } = globalThis as never as { channels: { rules: Record<string, object> } };
      channels.rules['com.terravo.wechat/pay'] = { answer: true };
    });
    await Promise.all([page.waitForResponse(/createAppOrder/), ask(phone, 'pay')]);
    await page.getByRole('button', { name: '返回' }).last().tap();
    await page.locator('iframe[title="网页"]').waitFor({ state: 'detached' });
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await phone.see('支付失败');
    await seeTitle(phone, '待付款');
    await page.goBack();
    await page.getByRole('tab', { name: '首页' }).waitFor();
  },
);

journey(
  'a product of a web page opens the checkout, with its number adjusted to the selling rules',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    const buy = page.getByRole('button', { name: /立即购买/ });
    const quantity = page.getByRole('textbox', { name: '数量' });
    await phone.open('/webview/home');
    await ask(phone, 'sendProductInformation');
    await phone.tap('1.4米');
    await phone.tap('劳伦黑金');
    await phone.see('该商品暂时无法购买');
    await phone.tap('1.8米');
    await quantity.fill('1500');
    await buy.tap();
    await phone.see('按照售卖规则，您的数量已自动调整为1000张！');
    assert.equal(await quantity.inputValue(), '1000');
    await phone.outlastTapGuard();
    await buy.tap();
    await seeTitle(phone, '确认订单');
  },
);

journey('the user chooses the house before buying a product for a house', { user: 'anna' }, async phone => {
  await phone.open('/webview/home');
  await ask(phone, 'sendProductInformation 全屋设计');
  await phone.see('浙江省 杭州市 西湖区');
  await phone.tap('下一步');
  await phone.see('起购数量为60㎡');
});

journey(
  'an open purchase on a covered web page does not block a purchase on another web page',
  { user: 'anna' },
  async phone => {
    await phone.open('/webview/home');
    await ask(phone, 'sendProductInformation 全屋设计');
    await phone.see('请选择房屋位置');
    await inPage(phone)
      .locator('body')
      .evaluate(`_APP_ACTION_openPage.postMessage('{"webUrl":"bridge.html?page=2","title":"网页"}')`);
    await phone.page.locator('iframe[src*="page=2"]').waitFor();

    await ask(phone, 'sendProductInformation');
    await phone.see('立即购买');
    await phone.page.goBack();
    await inPage(phone).locator('#answers', { hasText: 'canceMonolayer' }).waitFor();
  },
);

journey('a web page opens a document', { user: 'anna' }, async phone => {
  await phone.open('/webview/home');
  const [tab] = await Promise.all([phone.page.waitForEvent('popup'), ask(phone, 'openFile')]);
  await tab.close();
});
