/*
 * Runs the app's message client against a fake `easy_im` channel. Events of the SDK are emitted
 * through `events`, answers to method calls come from `invoke`, and the app events that result are
 * collected in `fired`. The client is a single shared instance, so `beforeEach` sets the role, the
 * user and the list of chats again and restarts the listeners, and `afterEach` stops them.
 */
import { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { TextMessageNode } from '@/easy_im/entity/message_node';
import { Emitter } from '@/platform/emitter';
import { registerChannelHandler } from '@/platform/native/channel';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { ChatConversationEntity } from '../../entity/chat/chat_conversation_entity';
import { ConnectEvent, KickedOfflineEvent } from '../../event/connection_event';
import {
  CloseOrExitGroupEvent,
  ConversationListChangedEvent,
  NewConversationEvent,
} from '../../event/conversation_event';
import { NewMessageEvent } from '../../event/message_event';
import { imContext } from '../../im_context';
import { VeskIMApplication } from '../../vesk_im_application';
import { ChatDraft } from '../../widgets/chat_bottom_bar/chat_draft';
import { AppImClient } from './app_im_client';

const events = new Emitter<unknown>();
const invoke = jest.fn();
registerChannelHandler('easy_im', { events, invoke });

const im = AppImClient.instance;
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const fired: object[] = [];
VeskApplication.eventBus.on(Object, event => fired.push(event));

/**
 * Emits one event of the SDK and returns the app events that follow. The result is the shared
 * `fired` array itself, not a copy, so the next call empties it: check or destructure it first.
 */
async function report(name: string, payload?: unknown) {
  fired.length = 0;
  events.emit({ name, payload });
  // App events are read only after pending microtasks have had a turn.
  await Promise.resolve();
  return fired;
}

beforeEach(() => {
  // The listeners' timers are advanced by hand, but `queueMicrotask` stays real so that its
  // callbacks still run when a test awaits.
  jest.useFakeTimers({ doNotFake: ['queueMicrotask'] });
  jest.clearAllMocks();
  imContext.role = 0;
  Object.assign(imContext, { tid: 'me' });
  // Null means that the list of chats has not loaded. A test that needs rows sets its own.
  VeskIMApplication.instance.conversationList = null;
  // Starts twice, 30 ms apart, before every test. If both starts took effect, each event would be
  // reported twice.
  im.initTencentListeners();
  jest.advanceTimersByTime(30);
  im.initTencentListeners();
  jest.advanceTimersByTime(100);
});
afterEach(() => im.unInitTencentListeners());

test('reports each event once after two starts in a row', async () => {
  expect(await report('onConnected')).toEqual([new ConnectEvent(true)]);
  const message = { msgID: '1', elemType: 1, node: { nodeType: 1, content: 'Hi' } };
  expect(await report('onNewMessage', message)).toEqual([expect.any(NewMessageEvent)]);
});

test('before the list of chats has loaded, fires one `NewConversationEvent` for each changed conversation', async () => {
  const list = ['a', 'b', 'c'].map(it => ({ conversationID: `c2c_${it}`, userID: it }));
  const told = (await report('onConversationChanged', list)) as NewConversationEvent[];
  // Three changed conversations give three events, and each event carries all three conversations.
  expect(told.map(it => it.conversations.length)).toEqual([3, 3, 3]);
  expect([...im.conversationCache.keys()]).toEqual(expect.arrayContaining(['c2c_a', 'c2c_b', 'c2c_c']));
});

test('does not show a user’s draft to the next user who opens a chat with the same person', async () => {
  await report('onConversationChanged', [{ conversationID: 'c2c_a', userID: 'a', draftText: 'Between us' }]);
  // Builds a new `ChatDraft` for each read, so the second read cannot return text that the first
  // object holds. The id `c2c_a` names only the other person and is therefore the same for the
  // next user.
  const draft = () => new ChatDraft('c2c_a').read();
  expect(draft()).toBe('Between us');
  VeskIMApplication.instance.reset();
  expect(draft()).toBe('');
});

test('finds the row of a changed conversation by group or user id, but never by an empty id', async () => {
  // The first row has two empty ids. The changes below also contain empty ids, so comparing those
  // would attach a conversation to this row. It must stay without one, while `ben` matches by user
  // and `g` by group.
  const rows = [{ imGroupId: '', userId: '' }, { imGroupId: '', userId: 'ben' }, { imGroupId: 'g' }].map(it =>
    ChatConversationEntity.fromJson(it),
  );
  VeskIMApplication.instance.conversationList = rows;
  const [changed, added] = await report('onConversationChanged', [
    { conversationID: 'c2c_ben', userID: 'ben', groupID: '' },
    { conversationID: 'group_g', groupID: 'g', userID: '' },
    { conversationID: 'c2c_new', userID: 'new', groupID: '' },
  ]);
  const ids = (event: unknown) =>
    (event as NewConversationEvent).conversations.map((it: ConversationEntity) => it.conversationID);
  expect(changed).toBeInstanceOf(ConversationListChangedEvent);
  expect(ids(changed)).toEqual(['c2c_ben', 'group_g']);
  // No row has the user id `new`, so this conversation is reported in a separate event, after the
  // changed ones.
  expect(ids(added)).toEqual(['c2c_new']);
  expect(rows.map(it => it.conversation?.conversationID)).toEqual([undefined, 'c2c_ben', 'group_g']);
});

test('when a member is removed from a group, removes the group from the list only if that member is the user', async () => {
  const kicked = (...ids: string[]) => ({ groupID: 'g', memberList: ids.map(userID => ({ userID })) });
  expect(await report('onMemberKicked', kicked('ben', 'staff'))).toEqual([]);
  expect(await report('onMemberKicked', kicked('ben', 'me'))).toEqual([new CloseOrExitGroupEvent('g')]);
});

test('shows no toast if a message fails because its sender is muted', async () => {
  await report('onMessageSendFail', { msgId: '1', code: 20012, desc: '' });
  // The toast may be called with undefined, which shows no text, so only a call with a string
  // counts. This check must come before the one for 80001, because the calls are not cleared in
  // between.
  expect(toast).not.toHaveBeenCalledWith(expect.any(String));
  await report('onMessageSendFail', { msgId: '1', code: 80001, desc: '' });
  expect(toast).toHaveBeenCalledWith(expect.any(String));
});

test('ends the session if a heartbeat fails because the account has logged in on another phone', async () => {
  // The answer `7` is the id of the heartbeat's message, by which the failure below refers to it.
  invoke.mockResolvedValueOnce('7');
  await im.messageManager.sendHeartbeat({ node: TextMessageNode.of('') });
  expect(await report('onMessageSendFail', { msgId: '7', code: 6208 })).toEqual([new KickedOfflineEvent()]);
});

test('loads all pages of a list, and keeps the cache if one fails', async () => {
  // The two lists end differently. The members' `nextSeq` runs 0, 1, 2 and returns to 0, which
  // ends the list, while the conversations end with `finished` on the page for 2.
  invoke.mockImplementation((method, { nextSeq }) =>
    method === 'getGroupMemberList'
      ? { nextSeq: (nextSeq + 1) % 3, memberInfoList: [{ userID: `member ${nextSeq}` }] }
      : {
          nextSeq: nextSeq + 1,
          finished: nextSeq === 2,
          conversationList: [{ conversationID: `${nextSeq}` }],
        },
  );
  const members = await im.groupManager.getGroupMemberList({ groupID: 'g' });
  expect(members.map(it => it.userID)).toEqual(['member 0', 'member 1', 'member 2']);
  await im.conversationManager.getConversationList();
  expect([...im.conversationCache.keys()]).toEqual(['0', '1', '2']);

  // Now even the first page fails, and the three conversations loaded before must remain.
  // `clearAllMocks` does not remove this rejection, so later tests have to queue their own
  // answers.
  invoke.mockRejectedValue(new Error('Cut'));
  await expect(im.conversationManager.getConversationList()).rejects.toThrow('Cut');
  expect(im.conversationCache.size).toBe(3);
});

test('does not overwrite a newer change with a page that was loaded before it', async () => {
  const page = (nextSeq: number, id: string) => ({
    nextSeq,
    finished: nextSeq === 0,
    conversationList: [{ conversationID: id, unreadCount: 1 }],
  });
  // The change arrives while the second page is loading, after the first has delivered `c2c_a`
  // with 1 unread message. The result must keep the newer 2, and `c2c_b` has 1 from its page.
  invoke.mockResolvedValueOnce(page(1, 'c2c_a')).mockImplementationOnce(async () => {
    await report('onConversationChanged', [{ conversationID: 'c2c_a', unreadCount: 2 }]);
    return page(0, 'c2c_b');
  });
  const all = await im.conversationManager.getConversationList();
  expect(all.map(it => it.unreadCount)).toEqual([2, 1]);
});

test('does not call the SDK’s login without an account or a signature', async () => {
  // A missing account gives false instead of an exception, even though there is a signature.
  expect(await im.loginManager.login(null, 'signature')).toBe(false);
  expect(invoke).not.toHaveBeenCalled();
});
