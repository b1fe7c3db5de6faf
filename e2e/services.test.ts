/*
 * Follows a user's services from the list into the web pages, chats, documents and payments behind
 * them. Native pages are read directly, while web pages run in an iframe, which the helpers reach
 * through the topmost frame. After most visits a journey returns to the list or the house page and
 * checks that the card there shows the change. Failed, hollow or held replies are arranged before
 * the tap or page load that requests them.
 */
import assert from 'node:assert/strict';

import { button, gone, title } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const card = ({ page }: Phone, title: string) => page.getByTestId('service').filter({ hasText: title });
/**
 * Takes the last iframe, the one added on top if several pages lie over each other.
 */
const web = ({ page }: Phone) => page.locator('iframe').last().contentFrame();
/**
 * Has no last(), so it expects a single iframe at most and ends when none is left.
 */
const webPageHasGone = ({ page }: Phone) => page.locator('iframe').waitFor({ state: 'detached' });

journey(
  'the list of services leads to binding a camera, to a review and to the group chat',
  { user: 'anna' },
  async phone => {
    phone.expectError(/503/);
    await phone.open();
    await phone.tap('我的');
    // Fails the first load of the list only, so the retry button below gets the real reply.
    await phone.spoil({ path: '/app/home/queryServeRecordsNew', status: 503, times: 1 });
    await phone.tap('我的服务');
    await phone.tap('刷新重试');

    await card(phone, '全屋施工').getByText('待绑定').tap();
    await web(phone).getByText('立即绑定').tap();
    // The card has to show the new camera without a reload by the user.
    await card(phone, '全屋施工').getByText('在线主卧').waitFor();
    await webPageHasGone(phone);

    await card(phone, '全案设计').getByText('去评价').tap();
    // Submits without stars first: the page has to stay open and ask for a rating.
    await web(phone).getByText('提交评价').tap();
    await phone.see('请选择星级');
    await web(phone).getByLabel('3星').tap();
    await web(phone).getByText('提交评价').tap();
    await webPageHasGone(phone);
    await card(phone, '全案设计').getByLabel('已评价3星').waitFor();

    await card(phone, '全屋施工').getByText('水电').tap();
    await web(phone).getByText('负责人：周航').waitFor();
    // This is the web page's own back button, inside the iframe, and it has to close the
    // surrounding page as well.
    await web(phone).getByLabel('返回').tap();
    await webPageHasGone(phone);
    await card(phone, '全屋施工').getByText('沟通').tap();
    await phone.see('幸福里 3-1801');
  },
);

journey(
  'a service that the user has confirmed in its chat can be reviewed after going back to the list',
  { user: 'anna' },
  async phone => {
    // A locator is only a description that is resolved at each use, so it can be made before the
    // page opens and still serves after the return from the chat.
    const work = card(phone, '木工、油漆工');
    await phone.open('/myService');
    await work.getByText('沟通').tap();
    // Waits until the chat has settled, so that the message below arrives in an open conversation.
    await phone.atRest('周航');
    const data = {
      type: 'single_serve_record_to_be_confirmed_serve',
      params: { serveId: 5005, serveName: '工人服务' },
    };
    await phone.sandbox('im', { user: 'anna', send: { from: 'brask_3002', data } });
    await phone.tap('确认完成');
    await phone.see('服务“工人服务”已完成');
    // The card was loaded before the confirmation. The review button can show only if its state
    // has been brought up to date since.
    await phone.page.goBack();
    await work.getByText('去评价').waitFor();
  },
);

journey('the list of services reloads when the user returns to the app', { user: 'anna' }, async phone => {
  // The first reply lacks data that the reply after the return contains.
  await phone.spoil({ path: '/app/home/queryServeRecordsNew', hollow: true, times: 1 });
  await phone.open('/myService');
  // Without a first card on the screen, the count of 0 below would also hold for a list that has
  // not loaded yet.
  await phone.page.getByTestId('service').first().waitFor();
  assert.equal(await card(phone, '全屋施工').count(), 0);
  await phone.page.evaluate(() => {
    for (const state of ['hidden', 'visible']) {
      // configurable allows the second pass of the loop to define the same property again.
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });
  await card(phone, '全屋施工').waitFor();
});

journey('the page of a house shows its services by category', { user: 'anna' }, async phone => {
  // Polls for the exact number, since cards come and go with each step: 2 at first, 4 once a group
  // is unfolded, 2 again under the chosen tab.
  const cardsAre = (count: number) =>
    phone.until(async () => (await phone.page.getByTestId('service').count()) === count);
  await phone.open('/digitalHomeDetailPage');
  await cardsAre(2);
  await phone.page.getByText('下拉展开').first().tap();
  await cardsAre(4);
  await phone.page.getByRole('tab', { name: '施工' }).last().tap();
  await cardsAre(2);

  await phone.tap('厨房');
  await button(phone, '更多').tap();
  await phone.tap('设备名称');
  await phone.page.getByRole('textbox').last().fill('餐厅');
  await phone.tap('保存');
  await gone(phone, '编辑设备名称');
  await phone.page.goBack();
  // Each back press waits for its page to be gone, or the next one could fall into the running
  // transition.
  await title(phone, '更多').waitFor({ state: 'detached' });
  await phone.page.goBack();
  await gone(phone, '按住说话');
  // The name was saved two pages further in, and the house page below has to have taken it over.
  await phone.atRest('餐厅');
  await phone.tap('查看进度 (75%)');
  await phone.see('现场核对图纸与尺寸');
});

journey('the documents, panoramas and videos of a service open', { user: 'anna' }, async phone => {
  const { page } = phone;
  await phone.open('/serviceDetail');
  await web(phone).getByText('全屋施工交付报告').waitFor();

  await phone.tap('交付文件');
  // Replaces window.open by a recorder: no window appears, and the address stays in window.opened
  // for the checks below.
  await page.evaluate('window.open = address => (window.opened = address)');
  // Matches the row only while it is marked busy, so its detachment below means that the loading
  // mark is gone, not the row.
  const plan = page.locator('[aria-busy=true]', { hasText: '户型图打印版' });
  let arrive!: () => void;
  // Keeps the PDF back until arrive() is called. Without this gate, a quick download could end
  // before the busy mark is seen.
  const arrival = new Promise<void>(resolve => (arrive = resolve));
  await page.route(/\.pdf/, route => arrival.then(() => route.continue()));
  await phone.tap('户型图打印版');
  await plan.waitFor();
  arrive();
  await phone.until(() => page.evaluate('window.opened'));
  await plan.waitFor({ state: 'detached' });
  // Joins the blob's type and its first four bytes, so one comparison covers both:
  // "application/pdf" and "%PDF".
  const opened = await page.evaluate(
    'fetch(opened).then(it => it.blob()).then(async it => it.type + (await it.slice(0, 4).text()))',
  );
  assert.equal(opened, 'application/pdf%PDF');
  await phone.tap('全景图');
  await phone.tap('全屋 720° 全景');
  await web(phone).getByText('前往').waitFor();
  await page.goBack();
  await webPageHasGone(phone);

  await phone.tap('操作记录');
  await phone.see('订单已支付');
  await phone.goOffline();
  await phone.tap('交付报告');
  await phone.see('刷新重试');
  // The error view must neither lose the back button nor add a second one.
  assert.equal(await page.getByRole('button', { name: '返回' }).count(), 1);
  await phone.goOffline(false);
  // The failed report must not block the other tabs, which load once the network is back.
  await phone.tap('交付文件');
  await phone.see('原始户型图');
  await phone.tap('视频记录');
  await phone.tap('水电改造');
  await page.locator('video[src*="pipes.mp4"]').waitFor();
});

journey('a service that was just paid is the first in the list', { user: 'anna' }, async phone => {
  await phone.open('/webview/home');
  await web(phone).getByText('pay', { exact: true }).tap();
  await phone.tap('立即支付');
  await phone.tap('完成');
  // Opening the list loads a new page, so the app first gets the time to ask for the result of the
  // payment.
  await phone.until(async () => (await phone.requests('queryAppOrderPayResult')).length);
  await phone.open('/myService');
  await phone.page.getByTestId('service').first().getByText('待接单').tap();
  await web(phone).getByText('订单已支付').waitFor();
});
