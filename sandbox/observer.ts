import { Readable } from 'node:stream';
import { buffer } from 'node:stream/consumers';
import { setTimeout as wait } from 'node:timers/promises';

import type { FastifyInstance, FastifyReply } from 'fastify';

/** A fault for the requests to a path, as `/_test/switch` sets it. Without any effect, the path works normally. */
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
  /** The number of requests that fail like this; later ones work normally. Without it, all do. */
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

  /** The latest matching fault counts, so one without any effect makes its path work normally again. */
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

    // Keeps the log that is current now: a late reply must not appear in the log of the next test.
    server.addHook('onRequest', async request => void logs.set(request, this.requests));

    // Not before `preHandler`, because the log needs the parsed body.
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
    // Never for the `/_test/` switches: a fault for "*" could not be removed again.
    const fault = path.startsWith('/_') ? undefined : this.faults.find(it => patternOf(it.path).test(path));
    if (fault?.times !== undefined && --fault.times <= 0)
      this.faults = this.faults.filter(it => it !== fault);
    return fault;
  }
}

/**
 * In each list only the first record keeps its nested lists and records. In the others they are null, so that the app
 * meets both cases.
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
  // Time for the first half to be sent, before the connection breaks.
  await wait(50);
  reply.raw.destroy();
}
