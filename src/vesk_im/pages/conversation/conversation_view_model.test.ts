/*
 * Tests the chat lists from the app's data up to the visible rows, and what a tap or a search
 * does. The tests put rows into the shared application object, start a real view model and fire
 * events on the real event bus. They then compare ids, view states and the number of redraws. Time
 * is faked throughout, so timers run only when a test advances the clock.
 */
import { ConversationEntity } from '@/easy_im/entity/conversation_entity';
import { connectivity } from '@/platform/device/connectivity';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewState } from '@/vesk_base/view_model/view_state_model';

import { ChatConversationEntity } from '../../entity/chat/chat_conversation_entity';
import {
  ConversationListChangedEvent,
  ConversationListRefreshEvent,
  ServiceStatusChangedEvent,
  SyncServerEvent,
  UpdateUnReplyTimeEvent,
} from '../../event/conversation_event';
import { imContext, Role } from '../../im_context';
import { CustomerChatGioManager } from '../../utils/customer_chat_gio_manager';
import { VeskIMApplication } from '../../vesk_im_application';
import type { BaseConversationViewModel } from './base_conversation_view_model';
import { ConversationViewModel } from './conversation_view_model';
import { ConversationViewType } from './conversation_view_type';
import { openConversation } from './open_conversation';
import { ConversationSearchViewModel } from './search/conversation_search_view_model';
import { ConversationServiceOneViewModel } from './staff/staff_list_view_models';

/**
 * A singleton that outlives each test, which is why `beforeEach` clears the fields that the tests
 * set.
 */
const app = VeskIMApplication.instance;
/**
 * The started models, which `afterEach` disposes of so that none of them reacts to the events of a
 * later test.
 */
const models: { dispose(): void }[] = [];

/**
 * A null conversation stays null, which gives a chat that the server lists but that has no IM
 * conversation yet.
 */
function row(fields: object, conversation: object | null) {
  const made = ChatConversationEntity.fromJson(fields);
  made.conversation = conversation && ConversationEntity.fromJson(conversation);
  return made;
}
/**
 * Here `more` goes into the conversation, and can even override its type; in `group` it goes into
 * the row.
 */
const person = (userId: string, timestamp: number, more = {}) =>
  row({ userId, userName: userId }, { type: 1, userID: userId, lastMessage: { timestamp }, ...more });
const group = (imGroupId: string, timestamp: number, more = {}) =>
  row({ imGroupId, businessType: 1, ...more }, { type: 2, groupID: imGroupId, lastMessage: { timestamp } });

const ids = ({ list }: BaseConversationViewModel) => list.map(it => it.userId ?? it.imGroupId);

/**
 * With null for the rows, the list and sync status that the test has set stay as they are. Waiting
 * for `start` means that the first view state is settled on return.
 */
async function started<M extends BaseConversationViewModel>(model: M, rows: ChatConversationEntity[] | null) {
  if (rows) Object.assign(app, { conversationList: rows, syncStatus: 1 });
  models.push(model);
  await model.start();
  return model;
}

/**
 * The model redraws in a timer without a delay, so the clock must move on before a test can see
 * the result.
 */
async function fire(event: object) {
  VeskApplication.eventBus.fire(event);
  await jest.advanceTimersByTimeAsync(1);
}

// The fake clock comes first, so that each timer of a model is created on it.
beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(connectivity, 'current').mockResolvedValue('wifi');
  imContext.role = Role.customer;
  Object.assign(app, { conversationList: null, syncStatus: null });
});
// `splice(0)` empties the shared array while it hands out the models. They are disposed of before
// the real clock returns, as their timers belong to the fake one.
afterEach(() => {
  for (const model of models.splice(0)) model.dispose();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe('the chats of a customer', () => {
  test('are redrawn when the app returns to the foreground, as today may have become yesterday', async () => {
    const model = await started(new ConversationViewModel(), [person('brask_1', 20)]);
    // Read after the start, which has already drawn the rows; only the redraw caused by the event
    // counts.
    const { refreshCount } = model;
    document.dispatchEvent(new Event('visibilitychange'));
    expect(model.refreshCount).toBe(refreshCount + 1);
  });

  // The ranks are: service pinned, administrator 50 from its draft (its message has 10), the
  // folded row 40 from its newest message, house 30, and brask_3 0 for want of a conversation. The
  // unread counts 2 and 3 add up to 5.
  test('are sorted by time below the customer service, with the private chats in one row', async () => {
    const rows = [
      person('brask_1', 20, { unreadCount: 2 }),
      group('house', 30),
      person('administrator', 10, { draftTimestamp: 50 }),
      person('brask_2', 40, { unreadCount: 3 }),
      row({ userId: 'brask_3' }, null),
      group('service', 1, { businessType: 2 }),
    ];
    // A copy of the array, not of its rows: it shows whether a list has sorted, added or removed
    // rows in the app's own array.
    const kept = [...rows];
    const tab = await started(new ConversationViewModel(), rows);
    expect(ids(tab)).toEqual(['service', 'administrator', 'privateChatPolymerization', 'house', 'brask_3']);
    expect(tab.list[2]!.conversation).toMatchObject({ unreadCount: 5, lastMessage: { timestamp: 40 } });
    const folder = await started(new ConversationViewModel(ConversationViewType.privateChat), rows);
    expect(ids(folder)).toEqual(['brask_2', 'brask_1']);
    expect(rows).toEqual(kept);
  });

  // With no list yet, status 1 counts as ended and shows an empty list, and 2 counts as failed.
  // Any other status leaves the page busy, unless the network check then finds no connection.
  test.each([
    [null, 'wifi', ViewState.busy],
    [0, 'none', ViewState.noNet],
    [1, 'wifi', ViewState.empty],
    [2, 'wifi', ViewState.error],
  ] as const)(
    'while the sync has the status %s and the network is %s, show the state %s until the chats have loaded',
    async (status, net, state) => {
      jest.mocked(connectivity.current).mockResolvedValue(net);
      app.syncStatus = status;
      const model = await started(new ConversationViewModel(), null);
      expect(model.viewState).toBe(state);
      // From each of the four states, the refresh event must lead to the loaded rows.
      Object.assign(app, { conversationList: [group('house', 1)], syncStatus: 1 });
      await fire(new ConversationListRefreshEvent());
      expect([model.idle, ids(model)]).toEqual([true, ['house']]);
    },
  );

  // The app's own status stays null here, so the error can come only from the event.
  test('show an error when the sync fails before the chats have loaded', async () => {
    const model = await started(new ConversationViewModel(), null);
    await fire(new SyncServerEvent(2));
    expect(model.error).toBe(true);
  });

  // The times start at old 1, brask_1 2 and new 3. Raising old to 4 puts it first, then raising
  // brask_1 to 5 lifts the folded row above it.
  test('are updated by new messages and service states, but not by groups outside the list, and disappear when the user signs out', async () => {
    const [old, chat] = [group('old', 1), person('brask_1', 2)];
    const model = await started(new ConversationViewModel(), [chat, old, group('new', 3)]);
    // Changes the message in place, because the model sorts the app's rows again and uses the
    // event only to decide whether it is concerned.
    const change = (it: ChatConversationEntity, timestamp: number) => {
      it.conversation!.lastMessage!.timestamp = timestamp;
      return fire(new ConversationListChangedEvent([it.conversation!]));
    };
    await change(old, 4);
    expect(ids(model)[0]).toBe('old');
    await change(chat, 5);
    expect(ids(model)[0]).toBe('privateChatPolymerization');
    const { refreshCount } = model;
    // This group is in no row, so even the newest time must not cause a redraw.
    await change(group('foreign', 0), 6);
    expect(model.refreshCount).toBe(refreshCount);

    // The event names both a group and a person with a row; only the group may take the status.
    await fire(new ServiceStatusChangedEvent('old', 'brask_1', 2));
    expect([old.serveStatus, chat.serveStatus]).toEqual([2, null]);

    // The model lives on after the sign-out, but must drop the rows of the previous user.
    app.reset();
    await jest.advanceTimersByTimeAsync(1);
    expect(model.list).toEqual([]);
  });

  // Each case holds a row, the expected path and those parameters that matter; `toMatchObject`
  // ignores further ones.
  test('open the right page for each kind of row', () => {
    const push = jest.spyOn(NavigatorUtils, 'pushByName').mockResolvedValue(null);
    const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
    const consult = jest.spyOn(CustomerChatGioManager, 'immConsult').mockImplementation();
    const cases: [ChatConversationEntity, string, object?][] = [
      [person('privateChatPolymerization', 0), '/im/conversation/private'],
      [
        person('administrator', 0),
        '/im/chatSystem',
        { showName: '系统消息', conversationId: 'administrator' },
      ],
      [person('commentAndReply', 0), 'im/chatCommentAndReply', { conversationId: 'commentAndReply' }],
      [person('collectionAndLike', 0), 'im/chatLikeAndCollection', { showName: '获赞与收藏' }],
      [person('brask_1', 0), '/im/chat', { userID: 'brask_1', canSendMessage: true }],
      [group('closed', 0, { status: 2 }), '/im/chat', { groupID: 'closed', canSendMessage: false }],
      [row({ imGroupId: 'line', businessType: 2 }, null), '/im/chat', { hasConversation: false }],
    ];
    for (const [it, path, params] of cases) {
      openConversation(it, '/im/conversation/private');
      expect(push.mock.lastCall).toMatchObject([path, params && { params }]);
    }
    // Of the two groups, only the one with business type 2 is the customer service, so one report
    // is expected.
    expect(consult).toHaveBeenCalledTimes(1);

    // A row without any id and one with an unknown conversation type each show a toast, and the
    // number of pushed pages stays the same.
    openConversation(row({}, null));
    openConversation(person('brask_1', 0, { type: 0 }));
    expect([push.mock.calls.length, toast.mock.calls.length]).toEqual([cases.length, 2]);
  });
});

describe('the chats of the staff', () => {
  const CUSTOMER = 'brask_1';
  // `unReplyTime` is the start of the customer's wait, and 0 means that nobody waits.
  const waiting = (unReplyTime: number) =>
    group('house', 1, { unReplyTime, groupMemberList: [{ userId: 1, type: 1 }] });
  // Runs after the outer hook, which sets the customer's role. `void` drops the assigned value, as
  // Jest accepts only a promise or nothing from a hook.
  beforeEach(() => void (imContext.role = Role.staff));

  // The columns are the start before the event, the sender, the message's time, whether it was
  // revoked, and the start afterwards. The earliest unanswered message counts: 60 leaves 50 alone,
  // while 40 replaces it.
  test.each([
    ['the customer writes for the first time', 0, CUSTOMER, 50, false, 50],
    ['the customer writes again', 50, CUSTOMER, 60, false, 50],
    ['an earlier message arrives late', 50, CUSTOMER, 40, false, 40],
    ['the customer revokes a later message', 50, CUSTOMER, 60, true, 50],
    ['the customer revokes the first message, and the server names the next one', 50, CUSTOMER, 50, true, 70],
    ['the staff answers', 50, 'brask_2', 60, false, 0],
    ['the staff revokes a message', 50, 'brask_2', 60, true, 50],
    ['the platform sends a notice', 50, 'administrator', 60, false, 50],
  ])(
    'have the right start of the customer’s wait after this event: %s',
    async (_, before, sender, time, isWithdraw, after) => {
      const house = waiting(before);
      jest
        .spyOn(app, 'getGroupConversationByGroupIdByApi')
        .mockImplementation(async () => Object.assign(house, { unReplyTime: 70 }));
      const model = await started(new ConversationServiceOneViewModel(), [house]);
      const { refreshCount } = model;
      await fire(new UpdateUnReplyTimeEvent('house', isWithdraw, sender, time));
      // A redraw is expected exactly when the start has changed.
      expect([house.unReplyTime, model.refreshCount > refreshCount]).toEqual([after, after !== before]);
    },
  );

  // Two minutes with a waiting customer give two redraws; after the start is set to 0, two more
  // minutes give none.
  test('are redrawn each minute while a customer waits, with a timer that stops on disposal', async () => {
    const house = waiting(50);
    const model = await started(new ConversationServiceOneViewModel(), [house]);
    const { refreshCount } = model;
    jest.advanceTimersByTime(120_000);
    house.unReplyTime = 0;
    jest.advanceTimersByTime(120_000);
    expect(model.refreshCount).toBe(refreshCount + 2);
    model.dispose();
    expect(jest.getTimerCount()).toBe(0);
  });
});

test('searches once the user pauses typing, and ignores late results for earlier keywords', async () => {
  // Keeps the `resolve` function of each search under its keyword, so the test can answer in any
  // order.
  const asked = new Map<string, (rows: ChatConversationEntity[] | Promise<never>) => void>();
  jest
    .spyOn(app, 'searchConversationList')
    .mockImplementation(keyword => new Promise(resolve => asked.set(keyword, resolve)));
  const model = new ConversationSearchViewModel();
  // Enters the texts without a pause, then waits long enough for the search: "a", "an" and "ann"
  // lead to one request, for "ann".
  const type = (...texts: string[]) => {
    for (const text of texts) model.searchSoon(text);
    return jest.advanceTimersByTimeAsync(300);
  };
  const answer = (keyword: string, rows: ChatConversationEntity[] | Promise<never>) => {
    asked.get(keyword)!(rows);
    return jest.advanceTimersByTimeAsync(1);
  };

  await type('a', 'an', 'ann');
  await type('ben');
  expect([[...asked.keys()], model.busy]).toEqual([['ann', 'ben'], true]);
  await answer('ben', [person('ben', 0)]);
  // The answer for "ann" comes after the one for "ben" and must not replace it.
  await answer('ann', [person('anna', 0)]);
  expect(model.list.map(it => it.userId)).toEqual(['ben']);

  await type('cleared');
  // While rows are on show, a new search leaves them there instead of switching to busy.
  expect(model.idle).toBe(true);
  await type('');
  await answer('cleared', [person('late', 0)]);
  expect(model.empty).toBe(true);

  await type('broken');
  // Resolving with a rejected promise makes the search itself fail.
  await answer('broken', Promise.reject(new Error('No connection')));
  expect(model.error).toBe(true);
});
