/*
 * Runs three journeys on the chat list: a customer's list, a queue shared by two staff members,
 * and waiting times followed by a search. The sandbox sends messages or shifts its clock while the
 * app is open, and the journey then waits for a row with the expected text. That wait is the
 * assertion: if the row never shows the text, the journey fails there.
 */
import assert from 'node:assert/strict';

import { tab } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const rows = (phone: Phone) => phone.page.getByTestId('conversation').filter({ visible: true });
const row = (phone: Phone, text: string | RegExp) => rows(phone).filter({ hasText: text }).last();

async function openMessages(phone: Phone) {
  await phone.open();
  await tab(phone, /^消息/).tap();
  await rows(phone).first().waitFor();
}

journey('the list of chats shows new and malformed messages', { user: 'anna' }, async anna => {
  await openMessages(anna);
  await row(anna, /私聊林屿: 可以，加宽到/).waitFor();

  // Sent 100 times, so that the unread count passes 99 and the badge has to read "99+".
  const broken = { type: 'img_message', width: 100.5 };
  await anna.sandbox('im', { user: 'anna', send: { from: 'ben', data: broken, times: 100 } });
  await row(anna, /私聊.*暂不支持的消息类型.*99\+/).waitFor();

  await row(anna, '私聊').tap();
  await row(anna, '周航').waitFor();
  await anna.sandbox('im', { user: 'anna', send: { from: 'staff', text: '灯具到了[微笑]' } });
  await row(anna, '客服小唐灯具到了').getByLabel('[微笑]').waitFor();

  await anna.goOffline();
  await anna.see('当前网络不可用，请检查您的网络设置～');
  await anna.goOffline(false);
  await anna.page.getByText('请检查您的网络设置').last().waitFor({ state: 'hidden' });

  await anna.atRest('周航');
  await row(anna, '周航').tap();
  await anna.see('周经理，闭水试验那天我需要到场吗？');
});

journey('two agents take customers from a queue', { user: 'staff', role: 'staff' }, async (staff, turnOn) => {
  await staff.open();
  await tab(staff, '消息，5条未读').tap();
  await row(staff, /顾一鸣.*2小时1\d分钟未回复/).waitFor();
  await staff.sandbox('im', {
    user: 'staff',
    send: { from: 'staff', groupID: 'trv_1103_2_13', text: '可以的' },
  });
  await row(staff, /^顾一鸣可以的/).waitFor();

  const agent = await turnOn({ user: 'agent', role: 'staff' });
  await agent.open();
  await tab(agent, /^消息/).tap();
  await agent.see('当前剩余排队人数2人');
  await agent.tap('接单');
  await row(agent, /方磊.*我是客服小叶/).waitFor();

  await staff.see('当前剩余排队人数1人');
  await staff.tap('接单');
  await staff.see('恭喜您，接单成功〜');
  await row(staff, '何嘉').waitFor();
  await agent.page.getByText('排队通知').waitFor({ state: 'detached' });
  // `count` does not wait, so it comes after the second customer's row has appeared. The first
  // customer was taken by the other agent and must not be in this list.
  assert.equal(await row(staff, '方磊').count(), 0);

  await tab(staff, '服务').tap();
  await row(staff, /安娜 全屋装修.*防水工程 \| 林屿/).waitFor();
});

journey('staff see waiting times and find customers', { user: 'designer', role: 'staff' }, async designer => {
  await openMessages(designer);
  const send = { from: 'anna', groupID: 'trv_5001_1_6' };
  // Sets the sandbox's clock relative to now. A message sent at 40 minutes back, with the clock
  // then returned to 0, has waited 40 minutes; the pattern accepts 40 to 49, so a slow run still
  // passes.
  const minutesAgo = (minutes: number) => designer.sandbox('clock', { time: Date.now() - minutes * 60_000 });
  await minutesAgo(40);
  await designer.sandbox('im', { user: 'designer', send: { ...send, text: '在吗' } });
  await minutesAgo(0);
  await row(designer, /安娜: \[4\d分钟未回复\]在吗/).waitFor();

  await designer.page.getByLabel('搜索').tap();
  const field = designer.page.getByPlaceholder('搜索客户昵称/地区/服务人员');
  await field.press('Enter');
  await designer.see('搜索内容不能为空');
  await field.fill('本杰明');
  await designer.page.getByRole('button', { name: '本杰明', exact: true }).waitFor();
  // As a regular expression this would match every name. Finding nothing shows that the input is
  // taken literally.
  await field.fill('.*');
  await designer.see('没有找到匹配结果');
  await designer.tap('取消');
  await field.waitFor({ state: 'detached' });
});
