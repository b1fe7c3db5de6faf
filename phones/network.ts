// The native side of a phone's requests. What lies above it is the phone's own code, with all that it refuses.
import { EventEmitter } from 'node:events';
import { readFileSync } from 'node:fs';
import { type IncomingMessage, request } from 'node:http';
import { buffer } from 'node:stream/consumers';

import { Platform } from 'react-native';

import { pathOf } from './disk';

type Headers = Record<string, string>;

/** Only the sandbox can be reached. */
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

const events = new EventEmitter().setMaxListeners(0);
const running = new Map<number, AbortController>();
let requests = 0;

/** As `OkHttpClientProvider.kt` leaves it, five requests to one host are under way; the others wait for them. */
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
 * The usual session of an iPhone (RCTHTTPRequestHandler.mm) keeps what a server lets it keep, by the address alone. Only who
 * has a version and wants a newer one is sure to reach the server (RCTNetworking.mm).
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

/** What React Native's `XMLHttpRequest` stands on. */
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
      const isForm = typeof data === 'object' && data !== null;
      const own = isForm
        ? { ...headers, 'content-type': `multipart/form-data; boundary=${BOUNDARY}` }
        : headers;
      const [reply, content] = await answerTo(url, method, headers, () =>
        send(url, method, own, isForm ? formBody(data.getParts()) : data, abort.signal),
      );
      events.emit('didReceiveNetworkResponse', [id, reply.statusCode, reply.headers, url]);
      const text = content.toString(type === 'base64' ? 'base64' : 'utf8');
      // Whoever listens to the progress gets texts piece by piece (`readWithProgress` in `NetworkingModule.kt`).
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

/** What Expo's `fetch` stands on. */
export function fetchModule() {
  class NativeResponse {
    content = Buffer.alloc(0);
    reply?: IncomingMessage;
    get status() {
      return this.reply?.statusCode;
    }
    get _rawHeaders() {
      return Object.entries(this.reply?.headers ?? {}).map(([name, value]) => [name, String(value)]);
    }
    addListener() {}
    removeListener() {}
    removeAllListeners() {}
    cancelStreaming() {}
    async startStreaming() {
      return new Uint8Array(this.content);
    }
    async arrayBuffer() {
      return new Uint8Array(this.content).buffer;
    }
    async text() {
      return this.content.toString();
    }
  }
  class NativeRequest {
    private readonly abort = new AbortController();
    constructor(private readonly response: NativeResponse) {}
    async start(url: string, init: { method: string; headers: [string, string][] }, body: Uint8Array | null) {
      this.response.reply = await send(
        url,
        init.method,
        Object.fromEntries(init.headers),
        body,
        this.abort.signal,
      );
      this.response.content = await buffer(this.response.reply);
    }
    cancel() {
      this.abort.abort();
    }
  }
  return { NativeRequest, NativeResponse };
}
