import { Readable } from 'node:stream';
import { buffer } from 'node:stream/consumers';
import { setTimeout as wait } from 'node:timers/promises';

import type { FastifyInstance, FastifyReply } from 'fastify';

/** Slows down requests to a path, or makes them fail. With a `path` alone, they work normally. */
export interface Fault {
  /** The whole path without the query, such as "/app/estate/*"; `*` matches any characters. */
  path: string;
  /** Milliseconds to wait before the server handles the request. */
  delay?: number;
  /** Milliseconds to hold back the finished reply, so that its data may be stale when it arrives. */
  wayBack?: number;
  /** Answers with this HTTP status and `body`, without running the endpoint. */
  status?: number;
  body?: string;
  /** Breaks the connection after half of the reply. */
  cut?: boolean;
  /** Omits the `Content-Length` header. */
  noLength?: boolean;
  /** Replaces the fields in the reply's data by null, except ids; "wholly" replaces nested lists and records too. */
  hollow?: boolean | 'wholly';
  /** The number of requests that the fault affects, after which it is removed; if omitted, it affects all. */
  times?: number;
}

export interface LoggedRequest {
  method: string;
  /** With host and port, because the object storage has a port of its own. */
  url: string;
  headers: Record<string, unknown>;
  body: unknown;
  status: number;
}

const LOG_LENGTH = 1000;

/** Logs all requests, and applies the faults that tests and tools have set. */
export class Observer {
  requests: LoggedRequest[] = [];
  private faults: Fault[] = [];

  /** Adds a fault. Only the latest one that matches a path applies, so one with a `path` alone ends earlier faults. */
  set(fault: Fault) {
    this.faults = [fault, ...this.faults.filter(it => it.path !== fault.path)];
  }

  reset() {
    this.requests = [];
    this.faults = [];
  }

  watch(server: FastifyInstance) {
    const chosen = new WeakMap<object, Fault>();
    const logs = new WeakMap<object, LoggedRequest[]>();

    // Remembers the log that was current when the request began: a late reply must not appear in the next test's log.
    server.addHook('onRequest', async request => void logs.set(request, this.requests));

    // In `preHandler` and no earlier hook, because the log needs the parsed body.
    server.addHook('preHandler', async (request, reply) => {
      const fault = this.take(request.url.split('?')[0]!);
      if (!fault) return;
      chosen.set(request, fault);
      if (fault.delay) await wait(fault.delay, null, { ref: false });
      if (fault.status) return reply.code(fault.status).send(fault.body);
    });

    server.addHook('onSend', async (request, reply, payload) => {
      const { wayBack, cut, noLength, hollow } = chosen.get(request) ?? {};
      if (wayBack) await wait(wayBack, null, { ref: false });
      if (hollow && typeof payload === 'string' && payload.startsWith('{"code"')) {
        const envelope = JSON.parse(payload) as { data: unknown };
        return JSON.stringify({ ...envelope, data: hollowed(envelope.data, hollow !== 'wholly') });
      }
      if (!payload || (!cut && !noLength)) return payload;
      const bytes = await buffer(payload instanceof Readable ? payload : Readable.from([payload]));
      if (noLength) reply.removeHeader('content-length');
      else reply.header('content-length', bytes.length);
      return Readable.from(cut ? firstHalf(bytes, reply) : [bytes]);
    });

    server.addHook('onResponse', async (request, { statusCode: status }) => {
      const { method, host, url, headers, body } = request;
      const log = logs.get(request);
      if (!log || method === 'OPTIONS' || url.startsWith('/_')) return;
      log.push({ method, url: `http://${host}${url}`, headers, body: body ?? null, status });
      if (log.length > LOG_LENGTH) log.shift();
    });
  }

  private take(path: string): Fault | undefined {
    // The `/_test/` switches never fail: otherwise a test could not remove a fault for the path "*" again.
    const fault = path.startsWith('/_') ? undefined : this.faults.find(it => patternOf(it.path).test(path));
    if (fault?.times !== undefined && --fault.times <= 0)
      this.faults = this.faults.filter(it => it !== fault);
    return fault;
  }
}

/**
 * Replaces the fields of all records by null, except ids. The first record of each list keeps its nested lists and
 * records, the others lose them, so that the app meets both cases.
 */
function hollowed(value: unknown, keepsInner = true): unknown {
  if (Array.isArray(value)) return value.map((it, index) => hollowed(it, keepsInner && index === 0));
  if (typeof value !== 'object' || value === null) return value;
  const fieldOf = (name: string, it: unknown) => {
    if (typeof it === 'object') return keepsInner ? hollowed(it) : null;
    return name === 'id' ? it : null;
  };
  return Object.fromEntries(Object.entries(value).map(([name, it]) => [name, fieldOf(name, it)]));
}

const patternOf = (path: string) =>
  new RegExp(`^${path.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*')}$`);

async function* firstHalf(bytes: Buffer, reply: FastifyReply) {
  yield bytes.subarray(0, bytes.length / 2);
  // Gives the first half time to arrive before the connection breaks.
  await wait(50);
  reply.raw.destroy();
}
