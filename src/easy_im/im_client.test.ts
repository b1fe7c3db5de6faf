/*
 * Tests the client through a fake channel: `report` plays the SDK's callbacks, and `invoke`
 * records the requests and supplies their answers. The client is a single shared instance, so its
 * listeners and the list of heard messages are emptied before each test. Listeners write their
 * name and the message's id to `heard`, which shows both the order and the number of calls.
 */
import { Emitter } from '@/platform/emitter';
import { registerChannelHandler } from '@/platform/native/channel';

import { ImClient } from './im_client';
import type { ImMessageListener } from './listeners';

const events = new Emitter<unknown>();
const invoke = jest.fn();
registerChannelHandler('easy_im', { events, invoke });

const client = ImClient.instance;
const report = (name: string, payload?: unknown) => events.emit({ name, payload });
const message = (msgID: string) => ({ msgID, elemType: 1, node: { nodeType: 1, content: 'Hi' } });
const heard: string[] = [];
const listener = (name: string): ImMessageListener => ({
  onNewMessage: ({ msgID }) => heard.push(`${name} ${msgID}`),
});

// Connecting twice must have the effect of connecting once; a double subscription would show up as
// doubled entries in `heard`.
beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation();
  heard.length = 0;
  client.messageListeners.length = 0;
  client.initTencentListener();
  client.initTencentListener();
});
afterEach(() => client.unInitTencentListener());

test('calls each listener once per registration, in the order of registration', () => {
  const [first, second] = [listener('first'), listener('second')];
  // `first` is registered twice and hears message 1 twice. Removing it once takes away its
  // earliest registration, which leaves `second` before `first`.
  for (const it of [first, second, first]) client.addMessageListener(it);
  report('onNewMessage', message('1'));
  client.removeMessageListener(first);
  // A new object that was never registered: removing it must not take out another listener.
  client.removeMessageListener(listener('stranger'));
  report('onNewMessage', message('2'));
  expect(heard).toEqual(['first 1', 'second 1', 'first 1', 'second 2', 'first 2']);
});

test('callbacks that arrive while the app swaps its listeners are delivered once, after the swap', () => {
  client.unInitTencentListener();
  // Arrives while the client is disconnected, so it has to be kept until the next
  // `initTencentListener`.
  report('onNewMessage', message('1'));
  client.addMessageListener(listener('it'));
  client.initTencentListener();
  client.initTencentListener();
  report('onNewMessage', message('2'));
  expect(heard).toEqual(['it 1', 'it 2']);
});

test('a listener that throws or unsubscribes during a callback does not block the others', () => {
  const leaving = listener('leaving');
  client.addMessageListener({
    onNewMessage() {
      // Changes the list in the middle of a delivery. `leaving` must miss even the current
      // message, and `last`, which moves up one place, must not be skipped.
      client.removeMessageListener(leaving);
      throw new Error('A page is broken');
    },
  });
  client.addMessageListener(leaving);
  client.addMessageListener(listener('last'));
  report('onNewMessage', message('1'));
  report('onNewMessage', message('2'));
  expect(heard).toEqual(['last 1', 'last 2']);
});

test.each([
  ['a message that is not an object', 'onNewMessage', 'text'],
  ['a message with a wrong field', 'onNewMessage', { msgID: 5 }],
  ['a message with null content', 'onNewMessage', { msgID: 'x', node: null, elemType: '1' }],
  ['a message without a payload', 'onNewMessage', undefined],
  ['an unknown callback of a newer SDK', 'onSomethingNew', {}],
  ['a callback named like an inherited member', 'constructor', {}],
])('ignores %s and still delivers the next message', (_, name, payload) => {
  client.addMessageListener(listener('it'));
  report(name, payload);
  report('onNewMessage', message('1'));
  expect(heard).toEqual(['it 1']);
});

// Type 7 is a location, which has no node class; the message itself is still delivered with its
// `elemType`.
test('reads content of an unsupported type as null', () => {
  const seen = jest.fn();
  client.addMessageListener({ onNewMessage: seen });
  report('onNewMessage', { msgID: '1', elemType: 7, node: { nodeType: 7, latitude: 30 } });
  expect(seen.mock.lastCall).toMatchObject([{ msgID: '1', elemType: 7, node: null }]);
});

test('sends fixed page sizes and prefixed group ids, and no request without a chat id', async () => {
  // The arguments of the latest call of a method.
  const asked = (method: string) => invoke.mock.calls.findLast(([it]) => it === method)?.[1];
  invoke.mockImplementation(method => (method.endsWith('MessageList') ? [] : { finished: true }));
  await client.conversationManager.getConversationList();
  expect(asked('getConversationList')).toEqual({ nextSeq: 0, count: 100 });
  // With both ids given, the user's id wins and the group's is not sent.
  await client.messageManager.getHistoryMessageList({ userID: 'a', groupID: 'b' });
  expect(asked('getHistoryMessageList')).toEqual({ userID: 'a', count: 20, lastMsgID: null });
  await client.conversationManager.deleteConversation({ groupID: 'g' });
  expect(asked('deleteConversation')).toEqual({ conversationID: 'group_g' });

  // Forgets the requests above, so that the last check covers only the call without a chat id.
  invoke.mockClear();
  expect(await client.messageManager.getHistoryMessageList({ lastMsgID: 'x' })).toEqual([]);
  expect(invoke).not.toHaveBeenCalled();
});
