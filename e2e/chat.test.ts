import assert from 'node:assert/strict';

import { field, list, openChat, say } from './chats';
import { button } from './finders';
import { restingPlace } from './fingers';
import { journey } from './harness';
import type { Phone } from './phone';

const bubble = (phone: Phone, text: string | RegExp) => list(phone).getByText(text).first();

async function choose(phone: Phone, text: string, entry: string) {
  await bubble(phone, text).click({ delay: 900, position: { x: 4, y: 8 } });
  await phone.page.getByRole('menuitem', { name: entry }).tap();
}

journey(
  'two users write to each other, and one withdraws a message and edits it again',
  { user: 'anna' },
  async (anna, turnOn) => {
    const ben = await turnOn({ user: 'ben' });
    await Promise.all([openChat(anna, '私聊', '本杰明'), openChat(ben, '私聊', '安娜')]);

    // Ben's message arrives while Anna is composing text with an input method.
    await field(anna).tap();
    const inputMethod = await anna.page.context().newCDPSession(anna.page);
    await inputMethod.send('Input.imeSetComposition', { text: 'zhou', selectionStart: 4, selectionEnd: 4 });
    await say(ben, '哪天有空？');
    await bubble(anna, '哪天有空？').waitFor();
    await inputMethod.send('Input.imeSetComposition', {
      text: 'zhouliu',
      selectionStart: 7,
      selectionEnd: 7,
    });
    await inputMethod.send('Input.insertText', { text: '周六' });
    await anna.page.keyboard.press('Enter');
    await anna.page.keyboard.insertText('下午');
    await button(anna, '表情').tap();
    for (const name of ['微笑', '强', '退格']) await button(anna, name).tap();
    await anna.tap('发送');
    assert.equal(await bubble(ben, '周六').textContent(), '周六\n下午');
    assert.equal(await list(ben).getByLabel('[微笑]').count(), 1);
    assert.equal(await list(anna).getByText('周六').count(), 1);

    await choose(anna, '周六', '撤回');
    await bubble(ben, '"安娜"撤回了一条消息').waitFor();
    assert.equal(await list(ben).getByText('周六').count(), 0);
    await button(anna, '重新编辑').tap();
    await field(anna).getByText('下午').waitFor();
    assert.deepEqual(
      await field(anna)
        .locator('img')
        .evaluateAll(all => all.map(it => it.getAttribute('alt'))),
      ['[微笑]'],
    );

    // The unsent draft is still there when the chat opens again.
    await button(anna, '返回').tap();
    await field(anna).waitFor({ state: 'detached' });
    await anna.see(/周六/);
    await anna.tap('本杰明');
    await field(anna).getByText('下午').waitFor();
  },
);

journey('messages that fail offline can be resent or deleted', { user: 'anna' }, async (anna, turnOn) => {
  const ben = await turnOn({ user: 'ben' });
  await Promise.all([openChat(anna, '私聊', '本杰明'), openChat(ben, '私聊', '安娜')]);
  const marks = list(anna).getByRole('button', { name: '发送失败，点击重发' });
  const awaitMarks = (count: number) => anna.until(async () => (await marks.count()) === count);
  await anna.goOffline();
  for (const text of ['第一条', '第二条', '第三条']) await say(anna, text);
  await awaitMarks(3);
  await button(anna, '返回').tap();
  await field(anna).waitFor({ state: 'detached' });
  await anna.see('[发送失败] 第三条');

  await anna.goOffline(false);
  await anna.tap('本杰明');
  await anna.atRest('第二条');
  await choose(anna, '第二条', '删除');
  for (const left of [2, 1]) {
    await awaitMarks(left);
    await marks.last().tap();
  }
  await awaitMarks(0);
  await bubble(ben, '第三条').waitFor();
  for (const phone of [anna, ben])
    assert.deepEqual(
      await list(phone)
        .getByText(/^第.条$/)
        .allTextContents(),
      ['第三条', '第一条'],
    );
  await anna.page.getByText('[发送失败]').first().waitFor({ state: 'detached' });
});

journey(
  'messages go to the visible chat after links have opened one chat from another, and one "back" closes all of them',
  { user: 'anna' },
  async anna => {
    const sent: string[][] = [];
    anna.page.on('websocket', socket =>
      socket.on('framesent', ({ payload }) => {
        const { method, args } = JSON.parse(String(payload));
        if (method === 'sendMessage') sent.push([args.receiver ?? args.groupID, args.node.content]);
      }),
    );
    await openChat(anna, '私聊', '本杰明');
    const link = new URL('/static/bridge.html', anna.page.url()).href;

    /** Opens a web page by a link in the chat, and has the web page open another chat. */
    async function jump(from: object, channel: string, message: object, known: string) {
      await anna.sandbox('im', { user: 'anna', send: { ...from, text: `看这里 ${link}` } });
      await list(anna).getByRole('link').tap();
      const body = anna.page.locator('iframe[title="网页"]').contentFrame().locator('body');
      await body.getByText('openSingleChat').waitFor();
      await body.evaluate(
        (_, [name, text]) =>
          (window as never as Record<string, { postMessage(text: string): void }>)[name!]!.postMessage(text!),
        [`_APP_ACTION_${channel}`, JSON.stringify(message)],
      );
      await anna.until(
        async () =>
          (await anna.page.getByRole('textbox', { includeHidden: true }).count()) === 1 &&
          (await list(anna).getByText(known).count()),
      );
      await anna.atRest('聊点什么吧');
    }

    await say(anna, '给本');
    await jump({ from: 'ben' }, 'openSingleChat', { userId: 3001, userName: '林屿' }, '晚上发您新图');
    await say(anna, '给林屿');
    await jump({ from: 'designer' }, 'openGroupChat', { id: 'trv_5001_1_6' }, '闭水试验');
    await say(anna, '给大家');
    await anna.until(() => sent.length === 3);
    assert.deepEqual(sent, [
      ['brask_1002', '给本'],
      ['brask_3001', '给林屿'],
      ['trv_5001_1_6', '给大家'],
    ]);

    await button(anna, '返回').tap();
    await list(anna).waitFor({ state: 'detached' });
  },
);

journey(
  'a malformed message breaks only its own row, and a closed group accepts no messages',
  { user: 'anna' },
  async anna => {
    await openChat(anna, '幸福里 3-1801');
    const send = (message: object) =>
      anna.sandbox('im', { user: 'anna', send: { from: 'designer', groupID: 'trv_5001_1_6', ...message } });
    for (const data of ['{"type":', 'null', { type: { toString: 1 } }, { type: 'img_message', width: 100.5 }])
      await send({ data });
    await send({ text: '['.repeat(8000) });
    await send({ text: '<img src=x onerror=alert(1)>' });
    await bubble(anna, '<img src=x').waitFor();

    await send({ data: { type: 'group_close_serve_chat_group', params: {} } });
    await field(anna).waitFor({ state: 'detached' });
    await anna.see('服务群已关闭');
    await button(anna, '聊天设置').tap();
    await anna.see('当前群状态暂不支持查看');
    await send({ data: { type: 'group_open_serve_chat_group', params: {} } });
    await say(anna, '又能说话了');
    await bubble(anna, '又能说话了').waitFor();
  },
);

journey('copies a part of a message, and the full text of a truncated one', { user: 'anna' }, async anna => {
  const { page } = anna;
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await openChat(anna, '私聊', '本杰明');
  await anna.sandbox('im', { user: 'anna', send: { from: 'ben', text: '地址是江南路[微笑]八号门口见' } });
  await anna.atRest('地址是江南路');
  const pull = async (handle: string, letters: number) => {
    const { x, y } = await restingPlace(page.getByLabel(handle));
    await page.mouse.move(x + 10, y + 10);
    await page.mouse.down();
    await page.mouse.move(x + 10 + letters * 16, y + 10, { steps: 4 });
    await page.mouse.up();
  };
  const entry = (name: string) => page.getByRole('menuitem', { name });

  await bubble(anna, '地址是江南路').click({ delay: 900 });
  await pull('选择起点', 1);
  await entry('全选').tap();
  await entry('全选').waitFor({ state: 'detached' });
  await pull('选择起点', 3);
  await pull('选择终点', -3);
  await entry('复制').tap();
  const isCopied = async (text: string) => (await page.evaluate('navigator.clipboard.readText()')) === text;
  await anna.until(() => isCopied('江南路[微笑]八号'));

  // The chat shows only the first 300 lines.
  const lines = Array.from({ length: 301 }, (_, index) => `第${index + 1}行`).join('\n');
  await anna.sandbox('im', { user: 'anna', send: { from: 'ben', text: lines } });
  await anna.atRest('第300行…');
  await bubble(anna, '第300行…').click({ delay: 900 });
  await entry('复制').tap();
  await anna.until(() => isCopied(lines));
});

journey('new messages do not move the list while the user reads old ones', { user: 'anna' }, async anna => {
  await openChat(anna, '私聊', '周航');
  const old = bubble(anna, '(9940)');
  await anna.until(async () => {
    await list(anna).evaluate(it => void (it.scrollTop += 300));
    return (await old.count()) && (await old.boundingBox())!.y > 200;
  });
  await anna.atRest('(9940)');
  const place = (await old.boundingBox())!.y;
  await anna.sandbox('im', { user: 'anna', send: { from: 'brask_3002', text: '新消息', times: 40 } });
  await bubble(anna, '新消息 40').waitFor({ state: 'attached' });
  await anna.atRest('(9940)');
  assert.ok(Math.abs((await old.boundingBox())!.y - place) < 2);

  await say(anna, '看完了');
  await anna.until(async () => (await list(anna).evaluate(it => it.scrollTop)) === 0);
  await bubble(anna, '看完了').waitFor();
});

journey(
  'a designer replies in the group of a service from the staff app',
  { user: 'anna' },
  async (anna, turnOn) => {
    const designer = await turnOn({ user: 'designer', role: 'staff' });
    await Promise.all([openChat(anna, '幸福里 3-1801'), openChat(designer, '安娜 全屋装修')]);
    await designer.see('服务中');
    await say(designer, '图纸改好了');
    await bubble(anna, '图纸改好了').waitFor();
    const data = { type: 'group_serve_record_to_be_confirmed_serve', params: {} };
    await anna.sandbox('im', {
      user: 'anna',
      send: { from: 'administrator', groupID: 'trv_5001_1_6', data },
    });
    await designer.see('待确认');
    await button(designer, '通话').tap();
    await designer.see('语音通话');
  },
);
