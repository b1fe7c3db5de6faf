import assert from 'node:assert/strict';

import type { Route } from 'playwright-core';

import { button, field, inPage, title } from './finders';
import { swipe } from './fingers';
import { journey } from './harness';
import type { Phone } from './phone';

/** Checks that exactly one order was created, and returns its product, number, house and address. */
async function orderOf(phone: Phone) {
  const requests = await phone.requests('createAppOrder');
  assert.equal(requests.length, 1);
  const { orderDetails, estateId, customerAddressId } = requests[0]!.body as {
    orderDetails: { productId: string; number: string }[];
    estateId: string;
    customerAddressId: number;
  };
  return [orderDetails[0]!.productId, orderDetails[0]!.number, estateId, customerAddressId];
}

async function pay(phone: Phone, amount: string) {
  await button(phone, '去付款').tap();
  await phone.tap('立即支付');
  await phone.tap('完成');
  await title(phone, '支付成功').waitFor();
  await phone.see(amount);
}

async function fillInAddress(phone: Phone, address: string) {
  await field(phone, '收货人').fill('李明');
  await field(phone, '手机号码').fill('+86 139 1234 5678');
  await field(phone, '详细地址').fill(address);
  await phone.tap('省市区县、乡镇等');
  await phone.atRest('请选择所在地区');
  for (const name of ['北京', '北京市', '朝阳区']) await phone.tap(name);
  await phone.page.getByText('请选择所在地区').waitFor({ state: 'detached' });
}

async function uncoverActions(phone: Phone, text: string) {
  await phone.atRest(text);
  const { y } = (await phone.page.getByText(text).last().boundingBox())!;
  await swipe(phone.page, [300, y], [100, y]);
  await phone.atRest(text);
}

journey(
  'a purchase from the home page creates an order with the chosen variant, number, house and address',
  { user: 'anna' },
  async phone => {
    await phone.open();
    await phone.tap(/^岩板餐桌/);
    await inPage(phone).getByText('立即购买').tap();
    await phone.tap('1.8米');
    await inPage(phone).getByText('1.8米 雪山白').waitFor();
    await button(phone, /立即购买/).tap();

    await phone.tap(/幸福里3幢/);
    await phone.tap(/恒星大厦/);
    await title(phone, '收货地址管理').waitFor({ state: 'detached' });
    await phone.tap('房屋信息');
    await phone.tap('海曙名邸');
    await button(phone, '确认').tap();
    await title(phone, '房屋信息').waitFor({ state: 'detached' });

    // The user cannot pay while the number is still being edited.
    await field(phone, '数量').fill('5x000');
    await button(phone, '去付款').waitFor({ state: 'detached' });
    await button(phone, '取消').tap();
    await phone.see('按照售卖规则，您的数量已自动调整为1000张！');
    await field(phone, '数量').fill('1');
    await button(phone, '增加').tap();
    await phone.see('￥3180.00X2张');
    await pay(phone, '6360.0');
    assert.deepEqual(await orderOf(phone), ['34', '2', '702', 802]);

    // If the order fails to load, "联系客服" shows an error instead of doing nothing.
    phone.expectError(/status of 502/);
    await phone.spoil({ path: '/app/order/queryOrderDetail/*', status: 502 });
    await phone.tap('联系客服');
    await phone.see('无效的服务器请求.请稍后重试.');
  },
);

journey('a user without house and address adds both in the checkout', { user: 'agent' }, async phone => {
  await phone.open('/shopTogether');
  await phone.tap('绑定');
  for (const text of ['请选择城市', '杭州市', '西湖区']) await phone.tap(text);
  await phone.page.getByText('请选择所在地区').waitFor({ state: 'detached' });
  await field(phone, '小区名称').fill('桂花城');
  await field(phone, '房屋面积').fill('88');
  await phone.tap('完成');
  await button(phone, '确定').tap();
  await button(phone, /房屋信息\s*桂花城/).waitFor();

  await phone.tap('添加收货地址');
  await fillInAddress(phone, '建国路88号');
  await phone.spoil({ path: '/app/customerAddress/save', delay: 500 });
  await button(phone, '保存并使用').dblclick();
  await title(phone, '新建收货地址').waitFor({ state: 'detached' });
  await phone.see('北京北京市朝阳区');
  await pay(phone, '1836.0');
  const [, , estateId, addressId] = await orderOf(phone);
  assert.deepEqual([!!estateId, addressId], [true, 804]);
  assert.equal((await phone.requests('customerAddress/save')).length, 1);
});

journey(
  'an address is chosen in the checkout even if the user leaves the editor while it is being saved',
  { user: 'agent' },
  async phone => {
    const held: Route[] = [];
    await phone.open('/shopTogether');
    await phone.page.route(/customerAddress\/save/, route => void held.push(route));
    await phone.tap('添加收货地址');
    await fillInAddress(phone, '建国路88号');
    await button(phone, '保存并使用').tap();
    await phone.until(() => held.length);
    await phone.page.goBack();
    await title(phone, '新建收货地址').waitFor({ state: 'detached' });
    await held[0]!.continue();
    await button(phone, /建国路88号/).waitFor();
  },
);

journey('a design is bought for the house chosen before the checkout', { user: 'anna' }, async phone => {
  await phone.open();
  await phone.tap(/^全屋设计 资深/);
  const refused = JSON.stringify({ code: 9, message: '系统繁忙' });
  await phone.spoil({ path: '/app/employee/*', status: 200, body: refused, times: 1 });
  await inPage(phone).getByText('立即购买').tap();
  await phone.see('系统繁忙');
  const colours = () =>
    button(phone, '下一步').evaluate(it => getComputedStyle(it.firstElementChild!).backgroundImage);
  const faded = await colours();

  // After a visit to the list of houses, where the user can edit them, the page checks the region of the house again.
  await phone.tap(/^浙江省 杭州市 西湖区/);
  await phone.see('已锁定');
  await button(phone, '返回').tap();
  await title(phone, '房屋信息').waitFor({ state: 'detached' });
  await phone.until(async () => (await colours()) !== faded, '"下一步" to light up');
  await phone.tap('下一步');
  await button(phone, /立即购买/).tap();
  await phone.see('￥20.00X60㎡');
  assert.equal(await phone.page.getByRole('button', { name: /房屋信息|收货地址/ }).count(), 0);
  await pay(phone, '8880.0');
  assert.deepEqual(await orderOf(phone), ['51', '60', '701', 0]);
});

journey(
  'the checkout keeps its address when the user leaves the address list, and uses an address that is created there',
  { user: 'anna' },
  async phone => {
    await phone.open('/shopTogether');
    await phone.spoil({ path: '/app/customerAddress/setSelect', delay: 20_000, times: 1 });
    await phone.tap(/幸福里3幢/);
    await phone.atRest('收货地址管理');
    await phone.page.goBack();
    await title(phone, '收货地址管理').waitFor({ state: 'detached' });

    await phone.tap(/幸福里3幢/);
    await button(phone, '新建收货地址').tap();
    await fillInAddress(phone, '建国路88号');
    await button(phone, '返回').tap();
    await phone.see('信息还未保存，确认要返回吗？');
    await button(phone, '取消').tap();
    await button(phone, '保存并使用').tap();
    await phone.see('新建收货地址成功');
    await phone.page.getByText(/恒星大厦/).waitFor({ state: 'detached' });
    await pay(phone, '1836.0');
    assert.deepEqual(await orderOf(phone), ['41', '4', '701', 804]);
  },
);

journey('edits addresses, sets the default one and deletes two at once', { user: 'anna' }, async phone => {
  await phone.open('/deliveryAddressListPage');
  // The list shows the change even if the user leaves the editor while it is being saved.
  await phone.spoil({ path: '/app/customerAddress/update', delay: 1000 });
  await button(phone, '编辑').tap();
  await field(phone, '详细地址').tap();
  await button(phone, '清除').tap();
  await phone.page.keyboard.insertText('滨盛路1号');
  await button(phone, '保存').tap();
  await phone.page.goBack();
  await title(phone, '收货地址').waitFor({ state: 'detached' });
  await phone.see('滨盛路1号');

  await uncoverActions(phone, '滨盛路1号');
  await button(phone, /设为/).tap();
  await phone.see('设置成功');

  // The server replies to the first deletion only after the second was requested.
  const held: Route[] = [];
  await phone.page.route(/deleteById/, route => void held.push(route));
  for (const text of ['幸福里3幢', '滨盛路1号']) {
    await uncoverActions(phone, text);
    await button(phone, '删除').tap();
    await button(phone, '确定').tap();
    await phone.page.getByRole('dialog').waitFor({ state: 'detached' });
  }
  await phone.until(() => held.length === 2);
  for (const route of held) await route.continue();
  await phone.see('暂无收货地址');
});

journey('the home page leads to group buys and custom materials', { user: 'anna' }, async phone => {
  const { page } = phone;
  phone.expectError(/shopping\/list/);
  await phone.open();
  await phone.spoil({ path: '/app/shopping/list', status: 500, times: 1 });
  await phone.tap('限时拼购');
  await phone.tap('刷新重试');
  await button(phone, '不感兴趣').waitFor();
  await page.getByRole('button', { name: '不感兴趣' }).nth(2).tap();
  await phone.tap('不喜欢此款');
  await page.getByText('北欧实木软包大床', { exact: true }).waitFor({ state: 'detached' });
  await phone.tap('我的拼');
  await phone.atRest('TR20260005001');
  await phone.tap('TR20260005001');
  await phone.see('订单编号：TR20260005001');
  await phone.tap('取消订单');
  await phone.tap('确定');
  await title(phone, '已取消').waitFor();
  await button(phone, '返回').tap();
  await page.getByRole('link', { name: /TR20260005001\s*参团失败/ }).waitFor();

  await phone.open();
  await phone.tap('定制主材');
  await phone.tap('定制白橡木餐桌');
  await inPage(phone).getByText('咨询设计师').tap();
  await title(phone, '顾言设计').waitFor();
});
