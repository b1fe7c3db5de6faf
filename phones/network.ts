// Mocks the native side of the phones' requests. The JavaScript above it is React Native's and Expo's own.
import { EventEmitter, once } from 'node:events';
import { readFileSync } from 'node:fs';
import { type IncomingMessage, request } from 'node:http';
import { buffer } from 'node:stream/consumers';

import { Platform } from 'react-native';

import { pathOf } from './disk';

type Headers = Record<string, string>;

/** Sends a request. Only the sandbox can be reached. */
function send(
  url: string,
  method: string,
  headers: Headers,
  body?: Uint8Array | string | null,
  signal?: AbortSignal,
) {
  return new Promise<IncomingMessage>((resolve, reject) => {
    if (!url.startsWith('http://127.0.0.1:'))
      return reject(new Error(`Unable to resolve the host of ${url}`));
    const length = body ? { 'content-length': Buffer.byteLength(body) } : {};
    const call = request(url, { method, headers: { ...headers, ...length }, agent: false }, resolve).on(
      'error',
      reject,
    );
    signal?.addEventListener('abort', () => call.destroy(new Error('Aborted')));
    call.end(body ?? undefined);
  });
}

interface Part {
  headers: Headers;
  string?: string;
  uri?: string;
}

const BOUNDARY = 'phone-boundary';

const formBody = (parts: Part[]) =>
  Buffer.concat([
    ...parts.flatMap(({ headers, string, uri }) => [
      Buffer.from(
        `--${BOUNDARY}\r\n${Object.entries(headers)
          .map(it => `${it.join(': ')}\r\n`)
          .join('')}\r\n`,
      ),
      uri ? readFileSync(pathOf(uri)) : Buffer.from(string!),
      Buffer.from('\r\n'),
    ]),
    Buffer.from(`--${BOUNDARY}--\r\n`),
  ]);

const hasType = (headers: Headers) => Object.keys(headers).some(it => it.toLowerCase() === 'content-type');

/**
 * Native code rejects a text or file without a content type, and a GET request with a body: NetworkingModule.kt,
 * RCTNetworking.mm.
 */
function insistOnTypes(method: string, headers: Headers, data: string | { getParts(): Part[] } | null) {
  if (!data) return;
  if (/^(get|head)$/i.test(method)) throw new Error(`A body of ${method} is lost`);
  if (typeof data === 'string' && !hasType(headers)) throw new Error('Payload is set but no content-type');
  if (typeof data === 'object' && data.getParts().some(it => it.uri && !hasType(it.headers)))
    throw new Error('Binary FormData part needs a content-type header');
}

const events = new EventEmitter().setMaxListeners(0);
const running = new Map<number, AbortController>();
let requests = 0;

/** OkHttpClientProvider.kt keeps OkHttp's default of five parallel requests to one host; further ones wait. */
const LANES = 5;
const lanes = { taken: 0, waiting: [] as (() => void)[] };
async function inLane<T>(work: () => Promise<T>): Promise<T> {
  if (lanes.taken === LANES) await new Promise<void>(start => lanes.waiting.push(start));
  else lanes.taken++;
  try {
    return await work();
  } finally {
    const next = lanes.waiting.shift();
    if (next) next();
    else lanes.taken--;
  }
}

export const isAsking = () => running.size > 0;

/**
 * iOS caches replies by URL alone, if the server allows it (RCTHTTPRequestHandler.mm). Only a request with
 * `If-None-Match` is sure to reach the server (RCTNetworking.mm).
 */
const kept = new Map<string, [IncomingMessage, Buffer]>();
async function answerTo(url: string, method: string, headers: Headers, load: () => Promise<IncomingMessage>) {
  const mayKeep = Platform.OS === 'ios' && method === 'GET';
  const found = mayKeep && !('if-none-match' in headers) && kept.get(url);
  if (found) return found;
  const reply = await load();
  const answer: [IncomingMessage, Buffer] = [reply, await buffer(reply)];
  if (mayKeep && /max-age=[1-9]/.test(reply.headers['cache-control'] ?? '')) kept.set(url, answer);
  return answer;
}

/** The native module below React Native's `XMLHttpRequest`. */
export const networking = {
  addListener(name: string, listener: (args: unknown[]) => void) {
    events.on(name, listener);
    return { remove: () => events.off(name, listener) };
  },
  sendRequest(
    ...[method, , url, headers, data, type, isInPieces, , onId]: [
      string,
      unknown,
      string,
      Headers,
      string | { getParts(): Part[] } | null,
      string,
      boolean,
      number,
      (id: number) => void,
    ]
  ) {
    const id = ++requests;
    const abort = new AbortController();
    running.set(id, abort);
    onId(id);
    const answer = async () => {
      insistOnTypes(method, headers, data);
      const isForm = typeof data === 'object' && data !== null;
      const own = isForm
        ? { ...headers, 'content-type': `multipart/form-data; boundary=${BOUNDARY}` }
        : headers;
      const body = isForm ? formBody(data.getParts()) : data;
      if (body) events.emit('didSendNetworkData', [id, body.length, body.length]);
      const [reply, content] = await answerTo(url, method, headers, () =>
        send(url, method, own, body, abort.signal),
      );
      events.emit('didReceiveNetworkResponse', [id, reply.statusCode, reply.headers, url]);
      const text = content.toString(type === 'base64' ? 'base64' : 'utf8');
      // With a progress listener, text arrives in chunks: `readWithProgress` in NetworkingModule.kt.
      if (isInPieces && type === 'text') {
        const total = Number(reply.headers['content-length'] ?? -1);
        if (text) events.emit('didReceiveNetworkIncrementalData', [id, text, content.length, total]);
      } else events.emit('didReceiveNetworkData', [id, text]);
    };
    void inLane(answer)
      .then(() => '', String)
      .then(error => running.delete(id) && events.emit('didCompleteNetworkResponse', [id, error, false]));
  },
  abortRequest(id: number) {
    running.get(id)?.abort();
    running.delete(id);
  },
};

/** The native module below Expo's `fetch`: NativeResponse.kt, NativeResponse.swift. */
export function fetchModule() {
  class NativeResponse extends EventEmitter {
    private reply?: IncomingMessage;
    private readonly pieces: Buffer[] = [];
    private isStreamed = false;
    private isOver = false;
    private error?: Error;

    get status() {
      return this.reply?.statusCode;
    }
    get _rawHeaders() {
      return Object.entries(this.reply?.headers ?? {}).map(([name, value]) => [name, String(value)]);
    }
    receive(reply: IncomingMessage) {
      this.reply = reply;
      reply.on('data', (piece: Buffer) => {
        if (this.isStreamed) this.tell('didReceiveResponseData', new Uint8Array(piece));
        else this.pieces.push(piece);
      });
      const end = (error?: Error) => {
        if (this.isStreamed) this.tell(error ? 'didFailWithError' : 'didComplete', error?.message);
        this.isOver = true;
        // Not on Android, which reports a reply as complete if the connection breaks before the app reads from it.
        if (Platform.OS === 'ios') this.error = error;
        this.emit('end');
        this.tell('readyForJSFinalization');
      };
      reply.on('end', () => end()).on('error', end);
    }
    cancelStreaming() {}
    async startStreaming() {
      if (this.isOver) return this.error ? null : this.take();
      this.isStreamed = true;
      this.tell('didReceiveResponseData', this.take());
      return null;
    }
    async arrayBuffer() {
      return (await this.whole()).buffer;
    }
    async text() {
      return Buffer.from(await this.whole()).toString();
    }
    private async whole() {
      if (!this.isOver) await once(this, 'end');
      if (this.error) throw this.error;
      return this.take();
    }
    private take() {
      return new Uint8Array(Buffer.concat(this.pieces.splice(0)));
    }
    /** Events reach JavaScript asynchronously. */
    private tell(name: string, detail?: unknown) {
      setTimeout(() => this.emit(name, detail));
    }
  }
  class NativeRequest {
    private readonly abort = new AbortController();
    constructor(private readonly response: NativeResponse) {}
    /** Resolves when the headers have arrived; the body may still be loading. */
    async start(url: string, init: { method: string; headers: [string, string][] }, body: Uint8Array | null) {
      const headers = Object.fromEntries(init.headers);
      this.response.receive(await send(url, init.method, headers, body, this.abort.signal));
    }
    cancel() {
      this.abort.abort();
    }
  }
  return { NativeRequest, NativeResponse };
}
