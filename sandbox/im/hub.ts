import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';

import type { FastifyInstance } from 'fastify';
import { type WebSocket, WebSocketServer } from 'ws';

import { fillInAddresses, takeOutAddresses } from '../addresses';
import { Refusal, fail } from '../call';
import type { Store } from '../store';
import type { MessageService } from './message_service';
import { operations } from './operations';
import { Session } from './session';
import type { Signatures } from './signatures';

const PATH = '/im';
/** Milliseconds between a change and its saving, so that the changes of many requests are written together. */
const SAVE_PAUSE = 300;
/**
 * Number of replies kept for each app. After a lost connection, the app resends the requests that got no reply. If the
 * reply is known, the request has already been carried out and must not be carried out again.
 */
const KEPT_ANSWERS = 200;

interface Request {
  id: number;
  method: string;
  args: Record<string, unknown>;
}

interface Login {
  userID: string;
  userSig: string;
  /** An id that the app creates at each start. */
  device: string;
  /** The number of the last notice that the app has received; null for a new session. */
  since: number | null;
  /** True if the app reconnects by itself. Unlike a new sign-in, a reconnect must not sign out another device. */
  isReturning: boolean;
}

/** A signed-in app. It stays signed in when its connection breaks. */
interface Device {
  id: string;
  userSig: string;
  answers: Map<number, object>;
}

/** The chat service's WebSocket endpoint for the apps. */
export class Hub {
  private readonly devices = new Map<string, Device>();
  private readonly sessions = new Map<string, Session>();
  private readonly operations;
  private saving?: ReturnType<typeof setTimeout>;
  /** For tests: the times until which users' apps cannot connect, and the errors that answer their next calls. */
  private readonly cuts = new Map<string, number>();
  private readonly refusals = new Map<string, { code: number; times: number }>();

  constructor(
    server: FastifyInstance,
    private readonly im: MessageService,
    private readonly signatures: Signatures,
    private readonly store: Store,
  ) {
    this.operations = operations(im);
    im.onChanged = chat => this.sessions.get(chat.viewer)?.change(chat);
    const sockets = new WebSocketServer({ noServer: true });
    server.server.on('upgrade', (request: IncomingMessage, socket: Duplex, head: Buffer) => {
      if (request.url?.split('?')[0] !== PATH) return;
      sockets.handleUpgrade(request, socket, head, it => this.serve(it, request));
    });
    server.addHook('preClose', async () => {
      clearTimeout(this.saving);
      for (const socket of sockets.clients) socket.terminate();
    });
  }

  /** Invalidates the user's signatures as if they had expired, and signs out the user's app. */
  expire(userID: string) {
    this.signatures.expire(userID);
    this.putOut(userID, 'onUserSigExpired');
  }

  /** Breaks the user's connection, and refuses new ones for `time` milliseconds. */
  cut(userID: string, time: number) {
    this.cuts.set(userID, Date.now() + time);
    this.sessions.get(userID)?.cut();
  }

  /** Answers the user's next calls of a method with an error. */
  refuse(userID: string, method: string, code: number, times = 1) {
    this.refusals.set(`${userID} ${method}`, { code, times });
  }

  private serve(socket: WebSocket, request: IncomingMessage) {
    const place = { hostname: request.headers.host!.replace(/:\d+$/, ''), socket: request.socket };
    const send = (frame: object) => socket.send(fillInAddresses(JSON.stringify(frame), place));
    let session: Session | null = null;

    socket.on('message', (data: Buffer) => {
      try {
        const asked = JSON.parse(takeOutAddresses(data.toString(), place)) as Request;
        if (asked.method !== 'login') return send(this.answer(session, asked));
        const login = asked.args as unknown as Login;
        if (Date.now() < (this.cuts.get(login.userID) ?? 0)) return socket.terminate();
        send(
          reply(asked, () => {
            const { missed, last } = this.login(login);
            session = new Session(this.im, login.userID, send, socket);
            this.sessions.set(login.userID, session);
            return { missed, last };
          }),
        );
      } catch (error) {
        // The app sends only valid requests, so this is a bug.
        console.error(error);
        socket.terminate();
      }
    });
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      if (!session) return;
      session.end();
      if (this.sessions.get(session.userID) === session) this.sessions.delete(session.userID);
    });
  }

  private login({ userID, userSig, device: id, since, isReturning }: Login) {
    this.takeRefusal(userID, 'login');
    this.signatures.check(userID, userSig);
    if (!this.signatures.isValid(userID, userSig)) fail(6206, 'The signature has expired');
    if (!this.im.book.isAccount(userID)) fail(70107, `${userID} does not exist`);
    const current = this.devices.get(userID);
    if (current?.id === id) {
      current.userSig = userSig;
      this.sessions.get(userID)?.hangUp();
    } else {
      if (current && isReturning) fail(6208, 'Another device has signed in');
      this.putOut(userID, 'onKickedOffline');
      this.devices.set(userID, { id, userSig, answers: new Map() });
    }
    const { mailboxes } = this.im;
    return {
      last: mailboxes.last(userID),
      missed: since === null ? [] : mailboxes.since(userID, since),
    };
  }

  private putOut(userID: string, reason: string) {
    const session = this.sessions.get(userID);
    session?.tell({ name: reason });
    session?.hangUp();
    this.sessions.delete(userID);
    this.devices.delete(userID);
  }

  private answer(session: Session | null, asked: Request): object {
    const userID = session?.userID ?? '';
    const device = this.devices.get(userID);
    if (!device || this.sessions.get(userID) !== session)
      return reply(asked, () => fail(6014, 'Nobody is signed in'));
    if (!this.signatures.isValid(userID, device.userSig)) {
      this.putOut(userID, 'onUserSigExpired');
      return reply(asked, () => fail(6206, 'The signature has expired'));
    }
    const { answers } = device;
    const known = answers.get(asked.id);
    if (known) return known;
    const answer = reply(asked, () => {
      this.takeRefusal(userID, asked.method);
      if (!Object.hasOwn(this.operations, asked.method)) fail(6017, `There is no "${asked.method}"`);
      return this.operations[asked.method]!(userID, asked.args);
    });
    answers.set(asked.id, answer);
    if (answers.size > KEPT_ANSWERS) answers.delete(answers.keys().next().value!);
    this.saving ??= setTimeout(() => {
      this.saving = undefined;
      this.store.save();
    }, SAVE_PAUSE);
    return answer;
  }

  private takeRefusal(userID: string, method: string) {
    const key = `${userID} ${method}`;
    const refusal = this.refusals.get(key);
    if (!refusal) return;
    if (--refusal.times <= 0) this.refusals.delete(key);
    fail(refusal.code, 'Refused because a test has set this error');
  }
}

function reply({ id, method }: Request, answer: () => unknown): object {
  try {
    return { id, result: answer() ?? null };
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    return { id, error: { code: String(error.code), message: error.message, details: `im/${method}` } };
  }
}
