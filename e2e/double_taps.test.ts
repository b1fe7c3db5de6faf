import assert from 'node:assert/strict';

import { button, gone, inPage } from './finders';
import { doubleTap } from './fingers';
import { journey } from './harness';

// In milliseconds. If the second tap were not ignored, it would have opened another page by then.
const aMoment = 800;

journey('the second tap of a double tap presses nothing on the new screen', { user: 'anna' }, async phone => {
  await phone.open('/myOrderPage');
  await phone.atRest('取消订单');
  await doubleTap(phone.page.getByText('取消订单').first());
  await phone.page.waitForTimeout(aMoment);
  await phone.see('确认取消订单吗？');
  await phone.tap('取消');
  await gone(phone, '确认取消订单吗？');

  await phone.page
    .getByText(/^订单编号/)
    .first()
    .tap();
  await phone.atRest(/^订单编号：/);
  await doubleTap(button(phone, '返回'));
  await phone.page.waitForTimeout(aMoment);
  await button(phone, '返回').tap();
  await gone(phone, '取消订单');
});

journey('a double tap presses nothing in the web page that it opens', { user: 'anna' }, async phone => {
  await phone.open('/buildingSiteDetailPage');
  await phone.atRest('深入了解服务');
  await doubleTap(phone.page.getByText('深入了解服务').last(), 250);
  await phone.page.waitForTimeout(aMoment);
  await inPage(phone).getByText('咨询客服').tap();
  await phone.see('我想了解施工服务');
});

journey(
  'a double tap that closes a web page presses nothing in the page below',
  { user: 'anna' },
  async phone => {
    await phone.open('/buildingSiteDetailPage');
    const link = phone.page.getByText('深入了解服务').last();
    await phone.atRest(link);
    const place = await link.boundingBox();
    await link.tap();
    const frames = phone.page.locator('iframe[title="网页"]');
    await inPage(phone).getByText('咨询客服').waitFor();
    await phone.atRest(frames);
    await inPage(phone)
      .locator('body')
      .evaluate(body => {
        const back = (window as never as { _APP_ACTION_pageBack: Window })._APP_ACTION_pageBack;
        // A tap anywhere in the web page closes it.
        body.addEventListener('click', event => (event.stopPropagation(), back.postMessage('')), true);
      });
    // Double-taps at the link's position. The first tap closes the web page; the second must not press the link below.
    await doubleTap(link, 250, place);
    await phone.page.waitForTimeout(aMoment);
    assert.equal(await frames.count(), 0);
  },
);
