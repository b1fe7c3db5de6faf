import { ChannelError } from '@/platform/native/channel';
import { startTimeout } from '@/platform/with_timeout';

/** Milliseconds to wait for the reply to a request. */
const ANSWER_TIME = 15_000;
/** How often the connection is checked, and how long the service may take to answer. */
const PING_INTERVAL = 20_000;
const PING_TIME = 8000;
/** The back-off between attempts to reconnect. */
const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 30_000;

const UNREACHABLE = new ChannelError('9508', 'The message service is out of reach');
export const SILENT = new ChannelError('9510', 'The message service does not answer');
/** Rejects open requests when the app itself ends the session. `reportFailure` does not report this error. */
const ENDED = new ChannelError('7013', 'The session has ended');

export interface Notice {
  /** Sequence number, used to catch up after a reconnect. Absent when the notice only matters at this moment. */
  no?: number;
  name: string;
  payload?: unknown;
}

interface Answer {
  /** The id of the request. */
  id: number;
  result?: unknown;
  error?: { code: string; message: string; details: string };
}

interface Greeting {
  last: number;
  missed: Notice[];
}

interface Question {
  text: string;
  settle(answer: Answer | ChannelError): void;
}

/** The callbacks that tell the app why its session is over, by the error code of a refused reconnect. */
const ENDINGS: Record<string, string> = { 6206: 'onUserSigExpired', 6208: 'onKickedOffline' };

/**
 * One user's session with the message service. Reconnects by itself, catches up on missed notices, and resends requests
 * without a reply; the service recognises duplicates by their id.
 */
export class ImSession {
  private static questionCount = 0;

  isSignedIn = false;
  hasEnded = false;
  private readonly questions = new Map<number, Question>();
  /** Null until the service has accepted the login on this connection. */
  private socket: WebSocket | null = null;
  private hangUp = (_reason: ChannelError) => {};
  /** Settles when the connection breaks. */
  private broken = Promise.resolve();
  private endPause = () => {};

  constructor(
    private readonly address: string,
    private readonly who: { userID: string; userSig: string; device: string },
    /** The sequence number of the last received notice; null for a new session. */
    public last: number | null,
    private readonly report: (notice: Notice) => void,
  ) {}

  get userID() {
    return this.who.userID;
  }

  /** Logs the user in. Rejects if that fails, without a retry; only later outages lead to reconnects. */
  async signIn(): Promise<void> {
    try {
      await this.connect();
      this.isSignedIn = true;
      void this.keepUp();
    } catch (error) {
      this.end();
      throw error;
    }
  }

  /** Sends a request; while disconnected, as soon as the connection is back. */
  ask<T>(method: string, args: object = {}, time = ANSWER_TIME): Promise<T> {
    const id = ++ImSession.questionCount;
    return new Promise((resolve, reject) => {
      const question: Question = {
        text: JSON.stringify({ id, method, args }),
        settle: answer => {
          stopWaiting();
          this.questions.delete(id);
          if (answer instanceof ChannelError) reject(answer);
          else if (answer.error) reject(errorOf(answer));
          else resolve(answer.result as T);
        },
      };
      const stopWaiting = startTimeout(time, () => question.settle(SILENT));
      if (this.hasEnded) return question.settle(ENDED);
      this.questions.set(id, question);
      this.socket?.send(question.text);
    });
  }

  /** Checks the connection, or reconnects without a delay: the phone is online again, or the app has resumed. */
  check() {
    this.endPause();
    this.ping();
  }

  end() {
    this.hasEnded = true;
    this.hangUp(ENDED);
    this.endPause();
    for (const question of [...this.questions.values()]) question.settle(ENDED);
  }

  private ping() {
    if (this.socket) this.ask('ping', {}, PING_TIME).catch(() => this.hangUp(SILENT));
  }

  private async keepUp() {
    const pings = setInterval(() => this.ping(), PING_INTERVAL);
    while (!this.hasEnded) {
      await this.broken;
      let pause = FIRST_PAUSE;
      while (!this.hasEnded) {
        try {
          await this.connect();
          break;
        } catch (error) {
          const { code, message } = error as ChannelError;
          const isRefused = error !== UNREACHABLE && error !== SILENT;
          if (isRefused) this.end();
          // Reports each outage only once, not each failed retry.
          if (isRefused || pause === FIRST_PAUSE) this.reportFailure(code, message);
        }
        await this.pause(pause);
        pause = Math.min(pause * 2, LONGEST_PAUSE);
      }
    }
    clearInterval(pings);
  }

  private reportFailure(code: string, error: string) {
    if (error === ENDED.message) return;
    const name = ENDINGS[code];
    this.report(name ? { name } : { name: 'onConnectFailed', payload: { code: Number(code), error } });
  }

  private pause(time: number) {
    return new Promise<void>(resolve => {
      const timer = setTimeout(resolve, time);
      this.endPause = () => {
        clearTimeout(timer);
        resolve();
      };
    });
  }

  private connect(): Promise<void> {
    this.report({ name: 'onConnecting' });
    const socket = new WebSocket(this.address);
    const isReturning = this.isSignedIn;
    return new Promise((resolve, reject) => {
      this.broken = new Promise(settle => {
        this.hangUp = reason => {
          clearTimeout(timer);
          this.hangUp = () => {};
          this.socket = null;
          socket.onopen = socket.onmessage = socket.onerror = socket.onclose = null;
          socket.close();
          reject(reason);
          settle();
        };
      });
      const timer = setTimeout(() => this.hangUp(SILENT), ANSWER_TIME);
      socket.onerror = socket.onclose = () => this.hangUp(UNREACHABLE);
      socket.onopen = () =>
        socket.send(
          JSON.stringify({ id: 0, method: 'login', args: { ...this.who, since: this.last, isReturning } }),
        );
      socket.onmessage = ({ data }) => {
        const frame = JSON.parse(String(data)) as Answer | Notice;
        if ('name' in frame) return this.take(frame);
        if (frame.id !== 0) return this.questions.get(frame.id)?.settle(frame);
        if (frame.error) return this.hangUp(errorOf(frame));
        clearTimeout(timer);
        this.socket = socket;
        this.begin(frame.result as Greeting);
        for (const { text } of this.questions.values()) socket.send(text);
        resolve();
      };
    });
  }

  private begin({ last, missed }: Greeting) {
    // A restarted service counts from 0 again.
    this.last = Math.min(this.last ?? last, last);
    this.report({ name: 'onConnected' });
    this.report({ name: 'onSyncServerStart' });
    for (const notice of missed) this.take(notice);
    this.report({ name: 'onSyncServerFinish' });
  }

  private take(notice: Notice) {
    if (notice.no !== undefined) {
      if (notice.no <= (this.last ?? 0)) return;
      this.last = notice.no;
    }
    this.report(notice);
    if (Object.values(ENDINGS).includes(notice.name)) this.end();
  }
}

const errorOf = ({ error }: Answer) => new ChannelError(error!.code, error!.message, error!.details);
