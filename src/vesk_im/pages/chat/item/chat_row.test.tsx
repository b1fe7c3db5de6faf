import { act, create, type ReactTestRenderer } from 'react-test-renderer';

import { MessageEntity, MessageStatusEnum as Status } from '@/easy_im/entity/message_entity';

import { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { imContext, Role } from '../../../im_context';
import { type ChatScope, ChatScopeContext } from '../chat_scope';
import { MessagePopMenu } from '../menu/message_pop_menu';
import { MessagePopMenuTapUtil } from '../menu/message_pop_menu_tap_util';
import { ChatRow } from './chat_row';

const NOW = 1_800_000_000;
const markAsFailed = jest.fn();
let screen: ReactTestRenderer;

jest.mock('@/vesk_base/widgets/pictures/im_avatars', () => ({ ImAvatarWidget: () => null }));

function show(fields: object) {
  const messageEntity = MessageEntity.fromJson({
    elemType: 1,
    node: { nodeType: 1, content: '你好' },
    nickName: '林屿',
    timestamp: NOW,
    status: Status.SendSucc,
    ...fields,
  });
  const scope = {
    model: { chatArg: {}, markAsFailed },
    popMenu: new MessagePopMenu(new MessagePopMenuTapUtil(jest.fn(), jest.fn())),
  } as unknown as ChatScope;
  const row = (
    <ChatScopeContext value={scope}>
      <ChatRow entry={new ChatMessageEntity({ messageEntity })} time={null} status={null} node={null} />
    </ChatScopeContext>
  );
  act(() => void (screen = create(row)));
}

/** All text in the row. */
function textOf(node: unknown = screen.toJSON()): string {
  if (typeof node === 'string') return node;
  return ((node as { children?: unknown[] } | null)?.children ?? []).map(it => textOf(it)).join('');
}

const tip = (type: number, more: object) => ({ elemType: 9, node: { nodeType: 9, type, ...more } });
const custom = (type: string, params: object) => ({
  elemType: 2,
  node: { nodeType: 2, data: JSON.stringify({ type, params }) },
});
const call = (params: object) => custom('single_room_call_action', params);
const members = { memberList: [{ nickName: 'A' }, { nickName: 'B' }] };
const change = (type: number) => ({
  opMember: { nickName: 'A' },
  groupChangeInfoList: [{ type, value: '新' }],
});

beforeEach(() => {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true, IS_REACT_NATIVE_TEST_ENVIRONMENT: true });
  jest.useFakeTimers({ now: NOW * 1000 });
  imContext.role = Role.customer;
});
afterEach(() => {
  act(() => screen.unmount());
  jest.useRealTimers();
});

test.each([
  [{}, '你好'],
  [{ groupID: 'site' }, '林屿你好'],
  [{ groupID: 'site', self: true }, '你好'],
  [{ node: null }, ''],
  [{ node: { nodeType: 1, content: `一${'\n \n'.repeat(1500)}二` } }, '一\n\n\n二'],
  [{ node: { nodeType: 1, content: '行\n'.repeat(3000) } }, `${'行\n'.repeat(299)}行…`],
  [{ status: Status.HasDeleted }, ''],
  [{ status: Status.LocalRevoked }, '"林屿"撤回了一条消息'],
  [{ status: Status.LocalRevoked, self: true, elemType: 4, node: { nodeType: 4 } }, '您撤回了一条消息'],
  [{ elemType: 7, node: null }, '[暂不支持的消息类型]'],
  [tip(1, members), 'A，B加入了服务'],
  [tip(4, members), 'A，B退出了服务'],
  [tip(3, { memberList: [] }), ''],
  [tip(7, change(1)), 'A修改群名称为“新”'],
  [tip(7, change(2)), ''],
  [call({ callType: 2, action: 2 }), '无应答'],
  [{ ...call({ callType: 1, action: 4, duration: '00:09' }), self: true }, '聊天时长 00:09'],
  [call({ action: 'x' }), '[暂不支持的消息类型]'],
  [custom('no_such_template', {}), ''],
])('a message with %j shows "%s"', (fields, text) => {
  show(fields);
  expect(textOf()).toBe(text);
});

test('offers to edit a withdrawn text for ten minutes', () => {
  show({ status: Status.LocalRevoked, self: true });
  act(() => jest.advanceTimersByTime(600_000));
  expect(textOf()).toBe('您撤回了一条消息 重新编辑');
  act(() => jest.advanceTimersByTime(1000));
  expect(textOf()).toBe('您撤回了一条消息');
});

test('a message that is being sent shows a spinner after 200 ms and fails after three minutes', () => {
  show({ status: Status.Sending, self: true });
  const spins = () => screen.root.findAllByProps({ 'aria-label': '发送中' }).length > 0;
  expect(spins()).toBe(false);
  act(() => jest.advanceTimersByTime(200));
  expect(spins()).toBe(true);
  act(() => jest.advanceTimersByTime(179_000));
  expect(markAsFailed).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(1000));
  expect(markAsFailed).toHaveBeenCalledTimes(1);
});
