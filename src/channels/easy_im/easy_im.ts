import axios from 'axios';

import { appLife } from '@/platform/app/app_life';
import { finishInBackground } from '@/platform/app/finish_in_background';
import { retryInForeground } from '@/platform/app/retry_in_foreground';
import { connectivity } from '@/platform/device/connectivity';
import { Emitter } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { ChannelError, type ChannelHandler } from '@/platform/native/channel';
import { pause } from '@/platform/pause';
import { files } from '@/platform/storage/files';
import { formFile } from '@/platform/storage/form_file';

import { ImSession, type Notice, SILENT } from './easy_im_session';
import { type Draft, FakeMessageStore } from './fake_message_store';

/** Milliseconds for which callbacks may block the JavaScript thread. */
const SLICE = 8;
/** Milliseconds after which a message that could not be sent counts as failed. */
const SEND_TIME = 60_000;

const NOT_STARTED = new ChannelError('6013', 'The SDK has not been started');
const NO_NETWORK = new ChannelError('9512', 'There is no network');
const SIGNED_OUT = new ChannelError('6014', 'Nobody is signed in');

/** The `status` of a failed message. */
const SEND_FAILED = 3;

enum Status {
  signedIn = 1,
  signingIn,
  signedOut,
}

type Args = Record<string, unknown>;

interface Outgoing {
  node: { nodeType?: number; content?: string; path?: string | null; url?: string };
  receiver: string | null;
  groupID: string | null;
}

const randomId = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`;

/** Rejects at once while the phone is offline, so that the user does not wait for the timeout. */
async function needNetwork() {
  if ((await connectivity.current()) === 'none') throw NO_NETWORK;
}

/** Fake of the message service's SDK. Connects to the sandbox's service at `address`. */
export function easyIm(address: string): ChannelHandler {
  const device = randomId();
  const events = new Emitter<unknown>();
  let hasStarted = false;
  let session: ImSession | null = null;
  const unsent = new FakeMessageStore();

  let waiting: Notice[] = [];
  let isTelling = false;

  /** Sends notices to the app in small batches, so that many at once do not freeze it. */
  async function tell(notice: Notice) {
    waiting.push(notice);
    if (isTelling) return;
    isTelling = true;
    while (waiting.length) {
      await pause(0);
      const end = Date.now() + SLICE;
      while (waiting.length && Date.now() < end) {
        events.emit(waiting.shift());
        // Runs the microtasks that the notice has caused in the app, so that `SLICE` includes their time.
        await null;
      }
    }
    isTelling = false;
  }

  function hear(notice: Notice) {
    const isOfChats = notice.name === 'onConversationChanged' || notice.name === 'onNewConversation';
    void tell(isOfChats ? { ...notice, payload: unsent.complete(notice.payload as Args[]) } : notice);
    // If this confirmation is late, the message is stored as failed. Delete it, or the user would send it again.
    if (notice.name === 'onMessageSendSucc') tellChanged(unsent.delete((notice.payload as Args).msgID) ?? []);
  }

  function tellChanged(conversations: Args[]) {
    if (conversations.length) void tell({ name: 'onConversationChanged', payload: conversations });
  }

  function current(): ImSession {
    if (!hasStarted) throw NOT_STARTED;
    if (!session || session.hasEnded) throw SIGNED_OUT;
    return session;
  }

  const methods: Record<string, (args: Args) => unknown> = {
    initSDK() {
      if (hasStarted) return;
      hasStarted = true;
      connectivity.listen(connection => connection !== 'none' && session?.check());
      appLife.listen(state => state === 'resumed' && session?.check());
    },

    async login({ userID, userSig }) {
      if (!hasStarted) throw NOT_STARTED;
      const who = { userID: String(userID), userSig: String(userSig), device };
      const before = session;
      before?.end();
      // The same user with a renewed signature: the new session catches up from where the old one ended.
      const last = before?.userID === who.userID ? before.last : null;
      const own = (session = new ImSession(address.replace(/^http/, 'ws'), who, last, hear));
      await Promise.all([own.signIn(), unsent.open(who.userID).catch(error => LogUtil.e(error))]);
      for (const draft of unsent.allDrafts) void bring(own, draft);
      await forgetArrived(own).catch(error => LogUtil.v(error));
    },

    async logout() {
      const ending = session;
      session = null;
      waiting = [];
      unsent.clear();
      ending?.end();
    },

    getLoginStatus() {
      if (!session || session.hasEnded) return Status.signedOut;
      return session.isSignedIn ? Status.signedIn : Status.signingIn;
    },

    getLoginUser: () => (session?.isSignedIn && !session.hasEnded ? session.userID : null),

    sendMessage({ node, receiver, groupID }) {
      const msgID = `${current().userID}-${randomId()}`;
      const content = JSON.parse(String(node)) as Outgoing['node'];
      void finishInBackground(deliver(current(), msgID, { node: content, receiver, groupID } as Outgoing));
      return msgID;
    },

    /** Shows the draft at once, and saves it on the service when the phone is online. */
    setConversationDraft({ conversationID, draftText }) {
      const own = current();
      const time = draftText ? Math.floor(Date.now() / 1000) : 0;
      const draft: Draft = { conversationID, draftText, draftTimestamp: time };
      tellChanged(unsent.write(draft));
      void bring(own, draft);
    },

    async getConversationList(args) {
      const page = await current().ask<{ conversationList: Args[] }>('getConversationList', args);
      return { ...page, conversationList: unsent.complete(page.conversationList) };
    },

    async getHistoryMessageList(args) {
      unsent.openChat(args);
      await needNetwork();
      const page = await current().ask<Args[]>('getHistoryMessageList', args);
      const failed = unsent.of(args);
      const read = failed.findIndex(it => it.msgID === args.lastMsgID);
      if (args.lastMsgID && read < 0) return page;
      return [...failed.slice(read + 1), ...page].slice(0, Number(args.count));
    },

    deleteMessageFromLocalStorage({ msgID }) {
      const changed = unsent.delete(msgID);
      return changed ? tellChanged(changed) : current().ask('deleteMessageFromLocalStorage', { msgID });
    },

    downloadSound: args => download(args, 'url'),
    downloadVideo: args => download(args, 'url'),
    downloadVideoThumbnail: args => download(args, 'snapshotUrl'),
  };

  /** Deletes failed messages that did arrive: the app may have been killed before the service's confirmation. */
  async function forgetArrived(own: ImSession) {
    const msgIDList = unsent.ids;
    if (!msgIDList.length) return;
    const arrived = await own.ask<Args[]>('findMessages', { msgIDList });
    if (session === own) for (const { msgID } of arrived) tellChanged(unsent.delete(msgID) ?? []);
  }

  /** Saves a draft on the service. Retries after each timeout, until the user edits the draft again. */
  async function bring(own: ImSession, draft: Draft) {
    while (!own.hasEnded && unsent.isLatest(draft)) {
      const { conversationID, draftText } = draft;
      const error = await own.ask('setConversationDraft', { conversationID, draftText }).then(
        () => null,
        (it: ChannelError) => it,
      );
      if (error !== SILENT && !own.hasEnded) unsent.endDraft(draft);
    }
  }

  /** Sends a message, and tells the app if that fails. After a success the service itself tells the app. */
  async function deliver(sender: ImSession, msgID: string, message: Outgoing) {
    const { node, receiver: userID, groupID } = message;
    const now = () => Math.floor(Date.now() / 1000);
    const failed = {
      msgID,
      userID,
      groupID,
      node,
      elemType: node.nodeType,
      note: node.content ?? (node.path ? '[语音]' : ''),
      sender: sender.userID,
      self: true,
      status: SEND_FAILED,
      timestamp: now(),
    };
    unsent.begin(failed);
    try {
      await needNetwork();
      const { path } = node;
      if (path) node.url = await retryInForeground(() => upload(sender, path));
      await sender.ask('sendMessage', { ...message, msgID }, SEND_TIME);
      if (session === sender) unsent.end(failed);
    } catch (error) {
      if (session !== sender) return;
      const changed = unsent.add({ ...failed, timestamp: now() });
      const { code = '6006', message: desc } = error as ChannelError;
      void tell({ name: 'onMessageSendFail', payload: { msgId: msgID, code: Number(code), desc } });
      tellChanged(changed);
    }
  }

  async function download({ msgID, path }: Args, key: string) {
    const found = await current().ask<{ node: Record<string, string> }[]>('findMessages', {
      msgIDList: [msgID],
    });
    const url = found[0]?.node[key];
    if (!url) return null;
    const response = await fetch(url);
    if (!response.ok) throw new Error(`${response.status} for ${url}`);
    const reader = response.body!.getReader();
    await files.write(String(path), async () => (await reader.read()).value ?? null);
    return path;
  }

  return {
    events,
    invoke: (method, args) =>
      Object.hasOwn(methods, method) ? methods[method]!(args) : current().ask(method, args),
  };
}

/** Uploads a recording, and returns the address where the other members can load it. */
async function upload(session: ImSession, path: string): Promise<string> {
  const policy = await session.ask<Record<string, string>>('getUploadPolicy');
  const name = `${randomId()}${/\.\w+$/.exec(path)?.[0] ?? ''}`;
  const form = new FormData();
  const fields = {
    key: `${policy.dir}/${name}`,
    policy: policy.policy,
    OSSAccessKeyId: policy.accessid,
    signature: policy.signature,
    success_action_status: '200',
  };
  for (const [field, value] of Object.entries(fields)) form.append(field, value!);
  form.append('file', (await formFile(path, name, 'application/octet-stream')) as Blob);
  // On phones `fetch` rejects a form that contains a file.
  await axios
    .post(policy.host!, form, { timeout: SEND_TIME, headers: { 'Content-Type': 'multipart/form-data' } })
    .catch((error: Error) => {
      throw new ChannelError('6008', `The storage has not taken the file: ${error.message}`);
    });
  return policy.ossUrl + name;
}
