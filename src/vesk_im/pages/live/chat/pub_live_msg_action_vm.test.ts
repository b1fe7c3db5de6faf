import { PublicLiveChatHistoryEntity } from '../../../entity/live/public_live_entities';

import { ANNA, pass, slowly, withFakeRoom } from '../room/testing_room';
import { AnimateFloatWidgetViewModel } from './animate_float_widget_view_model';
import type { PubLiveMsgActionVm } from './pub_live_msg_action_vm';
import { getMsgContent } from './public_live_entity';

const { history, toast, world, enter, hear, tracked } = withFakeRoom();

/** From the top of the screen down. */
const shown = ({ shownList }: PubLiveMsgActionVm) =>
  shownList
    .map(it => (it.notice ? `${it.notice.kind} ${it.notice.name}` : (it.imgUrl ?? getMsgContent(it.message))))
    .reverse();

async function scroll({ listViewController }: PubLiveMsgActionVm, y: number) {
  listViewController.props.onScroll({ nativeEvent: { contentOffset: { x: 0, y } } } as never);
  await pass(1000);
}

test('puts a late history above the messages that have arrived meanwhile, without duplicates', async () => {
  const result = PublicLiveChatHistoryEntity.listFrom([
    { seq: 1, type: 1, content: 'one' },
    { seq: 2, type: 2, content: 'https://a/two.png' },
    { seq: 3, type: 9, content: 'a voice' },
    { seq: 4, type: 1, content: 'four' },
  ]);
  history.mockReturnValue(slowly(1000, { success: true, result } as never));
  const { chat } = enter();
  hear('four', { seq: 4 });
  hear('five', { seq: 5 });
  hear('five', { seq: 5 });
  hear('elsewhere', { groupID: 'group99' });
  await pass(2000);
  expect(shown(chat)).toEqual(['one', 'https://a/two.png', 'four', 'five']);
});

test('does not show new rows while the user reads older ones, and adds them when the user scrolls back down', async () => {
  const { chat } = enter();
  for (const round of ['a', 'b']) {
    const before = shown(chat);
    await scroll(chat, 51);
    hear(round);
    chat.announce('entered', [{ userId: round, name: round }]);
    await pass(1000);
    expect([shown(chat), chat.newMsgNotifitionNum]).toEqual([before, 1]);
    await scroll(chat, 0);
    expect([shown(chat), chat.newMsgNotifitionNum]).toEqual([[...before, round, `entered ${round}`], 0]);
  }
});

test('throttles the drawing of a flood of messages, and drops the oldest rows', async () => {
  const { chat } = enter();
  for (let count = 1; count <= 1200; count++) {
    hear(`m${count}`);
    await pass(1);
  }
  await pass(1000);
  expect([shown(chat).length, shown(chat).at(-1)]).toEqual([1000, 'm1200']);
  expect(chat.updateListViewFlag).toBeLessThan(8);
});

test.each([
  ['anchor-88', true],
  ['administrator', true],
  ['anchor-99', false],
  ['brask_1002', false],
])('commands to the room that come from %s take effect: %s', async (sender, counts) => {
  const { chat, vm } = enter();
  const ben = { userId: 'brask_1002', name: 'Ben' };
  hear('rude', { msgID: 'x-y-7' });
  hear('kind', { msgID: 'x-7' });
  hear({ type: 'delete-messages', messageIds: ['p-q-7', 'x-7'] }, { sender });
  hear({ type: 'waiting-user-ids', userIds: ['brask_1002', ANNA, ANNA] }, { sender });
  hear({ type: 'message-apply', users: [ben, ben] }, { sender });
  hear({ type: 'message-connect-users', list: [ben] }, { sender });
  await pass(1000);
  expect([shown(chat), vm.mySelfMettingPosition, vm.mettingUserList.length]).toEqual(
    counts ? [['kind', 'applied Ben', 'connected Ben'], 2, 1] : [['rude', 'kind'], -1, 0],
  );
});

test('drops unreadable messages, and shows no picture from a path on this phone', async () => {
  const { chat } = enter();
  hear({ type: 'waiting-user-ids', userIds: 'all' });
  hear({ type: 7 });
  hear('', { node: { nodeType: 2, data: '{' } });
  hear({ type: 'evaluation' });
  await pass(1000);
  expect(shown(chat)).toEqual([]);
  hear({ type: 'img_message', fileUrl: 'file:///secret.png', localUrl: '/secret.png' });
  expect([chat.getImgList(), chat.msgList[0]]).toEqual([
    [],
    expect.not.objectContaining({ imgPath: '/secret.png' }),
  ]);
});

test.each([
  ['sends a text of 40 characters', 'x'.repeat(40), 0, '发送成功', undefined],
  ['keeps a text that does not arrive', ' hi ', 9512, '发送失败', undefined],
  ['refuses a text of 41 characters', 'x'.repeat(41), 0, undefined, '最多输入40个字'],
  ['ignores an empty text', '', 0, undefined, undefined],
])('%s', async (_, text, refusal, status, tip) => {
  const { chat } = enter();
  world.refusal = refusal;
  chat.setText(text);
  void chat.sendImTextMessage();
  await pass(1000);
  const [event] = tracked('LiveContentSubmit');
  expect([shown(chat), chat.text]).toEqual(status ? [[text], ''] : [[], text]);
  expect([event?.sendStatusVar, event?.recordId_var, toast.mock.lastCall?.[0]]).toEqual([
    status,
    undefined,
    tip,
  ]);
});

test('shows the banners about buyers one after the other, also the one about the user', async () => {
  const { vm } = enter();
  const banner = new AnimateFloatWidgetViewModel();
  banner.initData();
  const params = { customerNickName: '顾一鸣', operationName: '正去购买商品' };
  hear({ type: 'group_live_float_msg', params }, { sender: 'brask_1103' });
  hear({ type: 'group_live_float_msg' });
  void vm.im.sendLookProductMessage(null);
  const names = [];
  for (const time of [100, 4000, 4000]) {
    await pass(time);
    names.push(banner.current?.customerNickName);
  }
  banner.dispose();
  expect(names).toEqual(['顾***鸣', '安***', undefined]);
  expect(JSON.stringify(world.sent[0])).toBe(
    '{"to":"group88","content":{"params":{"customerNickName":"安娜","operationName":"正去购买商品",' +
      '"fullShowText":"安*** 正去购买商品"},"type":"group_live_float_msg"}}',
  );
});
