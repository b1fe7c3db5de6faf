import { Readable } from 'node:stream';
import { buffer } from 'node:stream/consumers';
import { setTimeout as wait } from 'node:timers/promises';

import type { FastifyInstance, FastifyReply } from 'fastify';

/** How requests to a path are to end instead of their usual way. */
export interface Fault {
  /** The whole path, without the query; `*` stands for anything. */
  path: string;
  /** Milliseconds before anything happens. */
  delay?: number;
  /** Milliseconds that the finished answer is under way: it knows nothing of what has happened meanwhile. */
  wayBack?: number;
  /** Answers with this status, and with `body` when given. */
  status?: number;
  body?: string;
  /** Breaks the connection in the middle of the reply. */
  cut?: boolean;
  /** Leaves out how long the reply is. */
  noLength?: boolean;
  /** Answers with null in every field of the reply but the ids; "wholly" in place of inner lists and records too. */
  hollow?: boolean | 'wholly';
  /** After so many requests all is as usual again. */
  times?: number;
}

export interface LoggedRequest {
  method: string;
  /** With the host, since the storage is another. */
  url: string;
  headers: Record<string, unknown>;
  body: unknown;
  status: number;
}

const LOG_LENGTH = 1000;

/** Sees all requests: keeps a log of them, and spoils those that a test wants spoilt. */
export class Observer {
  requests: LoggedRequest[] = [];
  private faults: Fault[] = [];

  /** The last fault set for a path counts; one without effect makes the path behave again. */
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

    // What one test has asked for does not count in the next, however late its answer.
    server.addHook('onRequest', async request => void logs.set(request, this.requests));

    // As late as this, so that the log has the body.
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
    // Or the switches themselves could be out of reach.
    const fault = path.startsWith('/_') ? undefined : this.faults.find(it => patternOf(it.path).test(path));
    if (fault?.times !== undefined && --fault.times <= 0)
      this.faults = this.faults.filter(it => it !== fault);
    return fault;
  }
}

/** The first record of a list keeps the lists and records inside it, themselves hollow; the others lose those too. */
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
  // The half must have left before the connection breaks.
  await wait(50);
  reply.raw.destroy();
}
