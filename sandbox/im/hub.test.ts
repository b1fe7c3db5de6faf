/*
 * Drives real clients of the app's chat SDK against the sandbox's chat service and checks what
 * users notice when connections break, signatures expire, a second device signs in or requests are
 * refused. `startClient` records each event in `heard`, and `signedIn` adds a login with a fresh
 * signature. `byUser` asks the sandbox to disturb one user or to send something in another's name.
 * Events arrive at their own time, so the tests poll with `until` and use `pause` to show that
 * nothing more comes.
 */
import { easyIm } from '@/channels/easy_im/easy_im';
import { ImSession, SILENT } from '@/channels/easy_im/easy_im_session';
import { settings } from '@/vesk/config/settings';

import { withSandbox } from '../testing';

// `until` may wait 8 seconds, longer than Jest's default limit of 5 for a whole test.
jest.setTimeout(20_000);

const sandbox = withSandbox();
const clients: ReturnType<typeof startClient>[] = [];

interface Heard {
  name: string;
  payload: any;
}

/** A running app, and the events that it has received. */
function startClient() {
  // Each client has its own SDK instance and so counts as a separate device, but all of them share
  // `localStorage`.
  const sdk = easyIm(settings.imUrl);
  const heard: Heard[] = [];
  sdk.events!.listen(event => heard.push(event as Heard));
  const call = async (method: string, args: object = {}): Promise<any> =>
    sdk.invoke(method, args as Record<string, unknown>);
  return {
    heard,
    call,
    named: (name: string) => heard.filter(it => it.name === name).map(it => it.payload),
    texts: () => heard.filter(it => it.name === 'onNewMessage').map(it => it.payload.note),
    say: (receiver: string, content: string) =>
      call('sendMessage', { receiver, groupID: null, node: JSON.stringify({ nodeType: 1, content }) }),
  };
}

async function signedIn(user: string) {
  const client = startClient();
  clients.push(client);
  await client.call('initSDK');
  const { tid, userSign } = await sandbox.signIn(user);
  await client.call('login', { userID: tid, userSig: userSign });
  // Repeats the login with the signature fetched above, even if that has expired since.
  return { ...client, signIn: () => client.call('login', { userID: tid, userSig: userSign }) };
}

/**
 * Checks every 20 ms for up to 8 seconds. The error contains the condition's source text, which
 * tells which wait failed.
 */
async function until(condition: () => boolean) {
  const end = Date.now() + 8000;
  while (!condition()) {
    if (Date.now() > end) throw new Error(`Timed out while waiting for: ${condition}`);
    await new Promise(resolve => setTimeout(resolve, 20));
  }
}
const pause = (time = 300) => new Promise(resolve => setTimeout(resolve, time));
const byUser = (user: string, wish: object) => sandbox.call('im', { user, ...wish });

afterEach(async () => {
  // `splice(0)` empties the list as well, so the next test starts without these clients.
  for (const client of clients.splice(0)) await client.call('logout');
});

test('delivers messages once and in order after a lost connection', async () => {
  const anna = await signedIn('anna');
  const ben = await signedIn('ben');
  // For 1.5 seconds the hub drops each login of Ben's app, so the messages that follow are sent
  // while he is offline.
  await byUser('ben', { cut: 1500 });
  for (let i = 1; i <= 10; i++) await anna.say('brask_1002', `Hello ${i}`);
  await ben.say('brask_1001', 'Said in a tunnel');
  expect(ben.texts()).toEqual([]);

  await until(() => ben.texts().length >= 10 && anna.texts().length >= 1);
  await anna.say('brask_1002', 'Still there?');
  await until(() => ben.texts().length >= 11);
  // Leaves time for a message delivered twice to show up before the exact comparison.
  await pause();
  expect(ben.texts()).toEqual([...Array.from({ length: 10 }, (_, i) => `Hello ${i + 1}`), 'Still there?']);
  expect(anna.texts()).toEqual(['Said in a tunnel']);
  expect(ben.named('onMessageSendSucc')).toHaveLength(1);
  expect(ben.named('onConnectFailed')).toHaveLength(1);
  const { unreadCount } = await ben.call('getConversation', { conversationID: 'c2c_brask_1001' });
  // Ten messages from the cut and "Still there?" make 11; Ben's own message does not count.
  expect(unreadCount).toBe(11);
});

test('`sendMessage` returns the id of the message at once, before the server has confirmed it', async () => {
  const anna = await signedIn('anna');
  const msgID = await anna.say('brask_1002', 'Hi');
  expect(anna.named('onMessageSendSucc')).toEqual([]);
  await until(() => anna.named('onMessageSendSucc').length > 0);
  // The confirmed message keeps the id that `sendMessage` returned, so the app can match the two.
  expect(anna.named('onMessageSendSucc')).toMatchObject([{ msgID, self: true, status: 2, note: 'Hi' }]);
});

test('signing in on a second device signs out the first one, even if that one is offline', async () => {
  const first = await signedIn('anna');
  const second = await signedIn('anna');
  await until(() => first.named('onKickedOffline').length > 0);
  // 3 means signed out and 1 signed in; 2, in a later test, is a login in progress.
  expect(await first.call('getLoginStatus')).toBe(3);
  expect(await second.call('getLoginStatus')).toBe(1);

  await byUser('anna', { cut: 300 });
  await pause(50);
  // Ends the ban on logins at once, so the third device can sign in while the second may still
  // have to reconnect.
  await byUser('anna', { cut: 0 });
  const third = await signedIn('anna');
  await until(() => second.named('onKickedOffline').length > 0);
  // A further attempt of the second device would fall into this time, and must not sign out the
  // third.
  await pause(1500);
  expect(third.named('onKickedOffline')).toEqual([]);
  expect(await third.call('getLoginUser')).toBe('brask_1001');
});

test('after a log-out during the login, the next user gets no messages of the previous one', async () => {
  const client = startClient();
  clients.push(client);
  await client.call('initSDK');
  const anna = await sandbox.signIn('anna');
  const ben = await sandbox.signIn('ben');
  // The expectation is attached before the log-out, so that the rejection has a handler when it
  // comes. It is awaited further down.
  const login = expect(
    client.call('login', { userID: anna.tid, userSig: anna.userSign }),
  ).rejects.toMatchObject({ code: '7013' });
  expect(await client.call('getLoginStatus')).toBe(2);
  await client.call('logout');
  await client.call('login', { userID: ben.tid, userSig: ben.userSign });
  await login;
  // Sent before Ben's message, so a leftover of Anna's session would put it first in the list.
  await byUser('anna', { send: { from: 'staff', text: 'For Anna' } });
  await byUser('ben', { send: { from: 'staff', text: 'For Ben' } });
  await until(() => client.texts().length > 0);
  expect(client.texts()).toEqual(['For Ben']);
  expect(await client.call('getLoginUser')).toBe('brask_1002');
});

test('delivers the messages that were missed while the signature was expired', async () => {
  const anna = await signedIn('anna');
  await byUser('anna', { expire: true });
  await until(() => anna.named('onUserSigExpired').length > 0);
  expect(await anna.call('getLoginStatus')).toBe(3);
  // A login with the old signature stays refused, so the test fetches a new one below.
  await expect(anna.signIn()).rejects.toMatchObject({ code: '6206' });

  // Nobody is signed in as Anna now. The hub returns such messages at the next login, as those
  // after the last notice that the app received.
  await byUser('anna', { send: { from: 'staff', text: 'In between' } });
  const { tid, userSign } = await sandbox.signIn('anna');
  await anna.call('login', { userID: tid, userSig: userSign });
  await until(() => anna.texts().length > 0);
  expect(anna.texts()).toEqual(['In between']);
});

test('a message that the server refuses is marked as failed and can be deleted', async () => {
  const anna = await signedIn('anna');
  await byUser('anna', { refuse: { method: 'sendMessage', code: 80001 } });
  const msgId = await anna.say('brask_1002', 'Rude');
  await until(() => anna.named('onMessageSendFail').length > 0);
  // This event spells the field `msgId`, unlike `msgID` in the calls.
  expect(anna.named('onMessageSendFail')).toMatchObject([{ msgId, code: 80001 }]);
  await anna.call('deleteMessageFromLocalStorage', { msgID: msgId });
  // The second deletion fails because the first has removed the message.
  await expect(anna.call('deleteMessageFromLocalStorage', { msgID: msgId })).rejects.toMatchObject({
    code: '6016',
  });
});

test('a restart keeps failed messages, and does not duplicate a sent message whose reply got lost', async () => {
  const BEN = { userID: 'brask_1002', count: 20 };
  // Pairs of text and status: 2 is sent, 3 is failed.
  const notes = async ({ call }: Pick<ReturnType<typeof startClient>, 'call'>) =>
    (await call('getHistoryMessageList', BEN)).map((it: any) => [it.note, it.status]);
  const anna = await signedIn('anna');
  const past = await notes(anna);
  await byUser('anna', { refuse: { method: 'sendMessage', code: 80001 } });
  await anna.say(BEN.userID, 'Refused');
  await until(() => anna.named('onMessageSendFail').length > 0);
  await anna.say(BEN.userID, 'Arrived');
  // At this moment "Refused" is stored as failed and "Arrived" has no reply yet, which is the
  // state to restart from.
  const atThatMoment = { ...localStorage };
  await until(() => anna.named('onMessageSendSucc').length > 0);
  await pause();
  // Simulates an app that was killed before it got the reply.
  await anna.call('logout');
  Object.assign(localStorage, atThatMoment);

  const next = await signedIn('anna');
  // The failed message comes first, though it was written before "Arrived". "Arrived" appears
  // once, although the restarted app found it unconfirmed.
  expect(await notes(next)).toEqual([['Refused', 3], ['Arrived', 2], ...past]);
  const [{ msgID }] = await next.call('getHistoryMessageList', BEN);
  await next.call('deleteMessageFromLocalStorage', { msgID });
  await next.call('logout');
  expect(await notes(await signedIn('anna'))).toEqual([['Arrived', 2], ...past]);
});

test('a message that has timed out is marked as sent when its reply arrives late', async () => {
  const BEN = { userID: 'brask_1002', count: 1 };
  const anna = await signedIn('anna');
  const { ask } = ImSession.prototype;
  let arrive = async () => {};
  // The first request fails as if no reply had come in time, and is kept with its session in
  // `arrive`. Later requests reach the real `ask`.
  jest.spyOn(ImSession.prototype, 'ask').mockImplementationOnce(function (this: ImSession, ...question) {
    arrive = () => ask.apply(this, question) as Promise<void>;
    return Promise.reject(SILENT);
  });
  const msgID = await anna.say(BEN.userID, 'At the station');
  await until(() => anna.named('onMessageSendFail').length > 0);
  expect(await anna.call('getHistoryMessageList', BEN)).toMatchObject([{ msgID, status: 3 }]);

  // Now the kept request really goes out; the same message has to change from 3 to 2.
  await arrive();
  await until(() => anna.named('onMessageSendSucc').length > 0);
  expect(await anna.call('getHistoryMessageList', BEN)).toMatchObject([{ msgID, status: 2 }]);
});

test('a draft written offline appears in the list of chats at once, and is still there after a restart', async () => {
  const ALL = { nextSeq: 0, count: 100 };
  const conversationID = 'c2c_brask_1002';
  const write = (draftText: string | null) =>
    anna.call('setConversationDraft', { conversationID, draftText });
  const shown = ({ named }: Pick<ReturnType<typeof startClient>, 'named'>) =>
    named('onConversationChanged').flat().at(-1)?.draftText;
  const stored = async ({ call }: Pick<ReturnType<typeof startClient>, 'call'>) =>
    (await call('getConversationList', ALL)).conversationList.find(
      (it: any) => it.conversationID === conversationID,
    ).draftText;
  const anna = await signedIn('anna');
  await anna.call('getConversationList', ALL);
  await write('Sent meanwhile');
  await until(() => shown(anna) === 'Sent meanwhile');

  // Longer than the test can last, so the next changes and the log-out happen offline until the
  // cut is lifted.
  await byUser('anna', { cut: 60_000 });
  await write(null);
  await until(() => shown(anna) === null);
  await write('Three minutes of typing');
  await until(() => shown(anna) === 'Three minutes of typing');
  await anna.call('logout');

  await byUser('anna', { cut: 0 });
  const next = await signedIn('anna');
  expect(await stored(next)).toBe('Three minutes of typing');
  await next.call('setConversationDraft', { conversationID, draftText: null });
  expect(await stored(next)).toBeNull();
  // The server has stored the change too, for the user's other devices.
  expect(await next.call('getConversation', { conversationID })).toMatchObject({ draftText: null });
});

test('loads the history page by page, sends read receipts, and lets only the sender withdraw a message', async () => {
  const anna = await signedIn('anna');
  const ben = await signedIn('ben');
  await byUser('anna', { send: { from: 'ben', text: 'Line', times: 45 } });
  const pageAfter = async (lastMsgID: string | null) =>
    (await anna.call('getHistoryMessageList', { userID: 'brask_1002', count: 20, lastMsgID })) as {
      msgID: string;
      note: string;
    }[];
  const all = [];
  // Each page starts after the last id of the one before, and an empty page ends the loop. The 45
  // new messages fill two pages of 20 and 5 places of the third.
  for (let page = await pageAfter(null); page.length; page = await pageAfter(page.at(-1)!.msgID))
    all.push(...page);
  expect(all.map(it => it.note)).toEqual([
    ...Array.from({ length: 45 }, (_, i) => `Line ${45 - i}`),
    ...all.slice(45).map(it => it.note),
  ]);

  await anna.call('markMessageAsRead', { userID: 'brask_1002' });
  await until(() => ben.named('onC2CReadReceipt').length > 0);
  await until(() => anna.named('onConversationChanged').flat().at(-1)?.unreadCount === 0);
  await expect(anna.call('markMessageAsRead', { groupID: 'gone' })).rejects.toMatchObject({ code: '10010' });

  await expect(anna.call('revokeMessage', { msgID: all[0]!.msgID })).rejects.toMatchObject({ code: '20022' });
  await ben.call('revokeMessage', { msgID: all[0]!.msgID });
  await until(() => anna.named('onMessageRevoked').length > 0);
  expect(anna.named('onMessageRevoked')).toEqual([all[0]!.msgID]);
  expect((await pageAfter(null))[0]).toMatchObject({ status: 6 });
});

test('an adviser replies automatically if no user is signed in as that adviser', async () => {
  const anna = await signedIn('anna');
  // Asks roughly what this would cost; the reply is expected to name a sum in 万, tens of
  // thousands.
  await anna.say('brask_3001', '这样大概要多少钱？');
  await until(() => anna.texts().length > 0);
  expect(anna.texts()[0]).toContain('万');
});

test('a dismissed group does not reappear when its chat is deleted afterwards', async () => {
  const anna = await signedIn('anna');
  await byUser('anna', { createGroup: { groupID: 'new' } });
  await until(() => anna.named('onGroupCreated').includes('new'));
  await byUser('anna', { dismissGroup: 'new' });
  await until(() => anna.named('onGroupDismissed').length > 0);
  // The server no longer has the group, so this request must not bring its entry back.
  await anna.call('deleteConversation', { conversationID: 'group_new' });
  expect(await anna.call('getConversation', { conversationID: 'group_new' })).toBeNull();
});
