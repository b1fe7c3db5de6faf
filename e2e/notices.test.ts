import assert from 'node:assert/strict';

import { button } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const row = (phone: Phone, text: string | RegExp) =>
  phone.page.getByTestId('conversation').filter({ visible: true }).filter({ hasText: text }).last();
const item = (phone: Phone, text: string | RegExp) =>
  phone.page.getByRole('listitem').filter({ hasText: text });

async function openRow(phone: Phone, text: string | RegExp) {
  await phone.open();
  await phone.page.getByRole('tab', { name: /^消息/ }).tap();
  await row(phone, text).tap();
}

journey('two users reply to each other in the list of comments', { user: 'anna' }, async (anna, turnOn) => {
  const ben = await turnOn({ user: 'ben' });
  await ben.open('im/chatCommentAndReply');
  await ben.see('暂无评论与回复');

  await openRow(anna, '评论与回复');
  await item(anna, /本杰明\d+小时前 回复了你的评论/)
    .getByText('回复', { exact: true })
    .tap();
  const field = anna.page.getByRole('textbox', { name: '回复@本杰明' });
  await field.fill('你家是哪个牌子的？');
  await anna.spoil({ path: '/app/caseComment/save', status: 500, times: 1 });
  anna.expectError(/500/);
  await field.press('Enter');
  await anna.until(async () => (await anna.requests('caseComment/save')).length);
  await anna.page.getByText('提交评论中').waitFor({ state: 'detached' });
  await anna.tap('发送');
  await anna.see('评论成功');
  await field.waitFor({ state: 'detached' });

  await item(ben, /安娜刚刚 回复了你的评论你家是哪个牌子的？/)
    .getByText('回复', { exact: true })
    .tap();
  await ben.page.getByRole('textbox', { name: '回复@安娜' }).fill('晚上发你链接');
  await ben.tap('发送');

  await anna.tap('晚上发你链接');
  await anna.tap('展开2条回复');
  await anna.page.getByText('你家是哪个牌子的？').last().waitFor();
});

journey(
  'a designer sees a new like and opens its case, but does not see a like that another user has forged',
  { user: 'designer' },
  async (designer, turnOn) => {
    await designer.open('im/chatLikeAndCollection');
    await designer.see(/点赞了您的/);
    const fake = { type: 'sys_receive_like_msg', params: { customerName: '冒充者' } };
    await designer.sandbox('im', { user: 'designer', send: { from: 'ben', data: fake } });

    const ben = await turnOn({ user: 'ben' });
    await ben.open();
    await button(ben, /^89㎡马卡龙客厅/).tap();
    await button(ben, /^点赞/).tap();
    await button(designer, /本杰明 点赞了您的\[89㎡马卡龙客厅.*\]文章 刚刚/).tap();
    await button(designer, '评论 21').waitFor();
    assert.equal(await designer.page.getByText('冒充者', { exact: true }).count(), 0);
  },
);

journey('only one of two agents gets an order', { user: 'staff', role: 'staff' }, async (staff, turnOn) => {
  const agent = await turnOn({ user: 'agent', role: 'staff' });
  for (const phone of [staff, agent]) {
    await phone.open('im/chatServeGrabOrder');
    await phone.see('孟先生');
  }
  await staff.sandbox('grab_order');
  // A new order shows its amount without the currency sign.
  const card = (phone: Phone) => item(phone, '订单金额: 8900');
  for (const phone of [staff, agent]) await card(phone).getByText('立即抢单').tap();
  await staff.tap('确定');
  await card(staff).getByText('抢单成功').waitFor();
  await agent.tap('确定');
  await card(agent).getByText('已抢完').waitFor();
  assert.equal(await card(agent).getByRole('button').isDisabled(), true);

  await card(staff).getByText('查看需求问卷').tap();
  await staff.page.frameLocator('iframe').getByText('常住几个人？').waitFor();

  // If the user stops waiting for a questionnaire, the previous one must not open instead.
  await staff.page.goBack();
  await staff.page.locator('iframe').waitFor({ state: 'detached' });
  await staff.spoil({ path: '/app/questionnaireRecord/url', delay: 60_000 });
  await card(staff).getByText('查看需求问卷').tap();
  await staff.see(/加载中/);
  await staff.page.goBack();
  await staff.page.getByText(/加载中/).waitFor({ state: 'detached' });
  await staff.atRest('抢单成功');
  assert.equal(await staff.page.locator('iframe').count(), 0);
});

journey(
  'a designer can leave a group even if its members fail to load, and the chat of the group closes too',
  { user: 'designer', role: 'staff' },
  async designer => {
    const body = JSON.stringify({ code: 9, message: '系统繁忙' });
    await designer.spoil({ path: '/app/chatGroupMember/*', status: 200, body, times: 1 });
    await openRow(designer, '安娜 全屋装修');
    await button(designer, '聊天设置').tap();
    await designer.see('刷新重试');
    await designer.see('退出群组');
    await designer.see('举报');
    await designer.tap('刷新重试');
    await button(designer, /安娜 业主/).tap();
    await designer.see('138****1001');
    await button(designer, '返回').tap();
    await designer.page.getByText('个人账号').waitFor({ state: 'detached' });

    await designer.tap('退出群组');
    await designer.tap('确定');
    await designer.page.getByText('群组信息').waitFor({ state: 'detached' });
    await designer.page.getByLabel('聊天记录').waitFor({ state: 'detached' });
    await row(designer, '抢单通知').waitFor();
    assert.equal(await row(designer, '安娜 全屋装修').count(), 0);
  },
);

journey(
  'a payment notifies the buyer, and the staff member who grabs the service joins the group',
  { user: 'anna' },
  async (anna, turnOn) => {
    const staff = await turnOn({ user: 'staff', role: 'staff' });
    await staff.open('im/chatServeGrabOrder');
    await staff.see('孟先生');

    await anna.open('/myOrderPage');
    await anna.tap('订单编号: TR20260005005');
    await anna.see('收支记录');
    await anna.tap('去支付');
    await anna.tap('立即支付');
    await anna.tap('完成');
    await item(staff, '客户信息: 安娜').getByText('立即抢单').waitFor();

    await anna.sandbox('im', { user: 'anna', send: { from: 'administrator', data: '{"type":' } });
    await openRow(anna, '系统消息');
    await item(anna, /付款成功.*TR20260005005付款金额￥2124\.00/)
      .getByText('查看详情')
      .tap();
    await anna.see('收支记录');

    await anna.open();
    await anna.page.getByRole('tab', { name: /^消息/ }).tap();
    await row(anna, '在线客服').waitFor();
    await item(staff, '客户信息: 安娜').getByText('立即抢单').tap();
    await staff.tap('确定');
    await row(anna, /服务“.*”已开始/).tap();
    await button(anna, '聊天设置').tap();
    await button(anna, '客服小唐').waitFor();
  },
);

journey(
  'a designer writes to a user who has collected one of the cases',
  { user: 'designer', role: 'staff' },
  async designer => {
    await openRow(designer, '意向用户通知');
    await item(designer, '用户昵称本杰明').getByText('查看资料').tap();
    await designer.see('138****1002');
    await designer.tap('发送消息');
    await designer.see('您好，想咨询一下旧房改造。');
  },
);
