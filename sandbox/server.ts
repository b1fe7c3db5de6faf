import { readdirSync } from 'node:fs';
import { basename, join, resolve } from 'node:path';

import cors from '@fastify/cors';
import files from '@fastify/static';
import createServer, { type FastifyInstance, type FastifyRequest } from 'fastify';

import { Accounts } from './accounts';
import { takeOutAddresses } from './addresses';
import { apisFor } from './app_api';
import { chatRobot } from './chat_robot';
import { MessageService } from './im/message_service';
import { Signatures } from './im/signatures';
import { Observer } from './observer';
import { SmsCodes } from './sms_codes';
import { objectStorage } from './storage';
import { Store } from './store';
import { guardSwitches, switches } from './switches';
import type { World } from './world';

interface SandboxOptions {
  /** The platform's port; the object storage listens on the next one. With 0, two free ports are picked. */
  port: number;
  host?: string;
  /** The folder in which the data are stored. */
  dataDir: string;
  /** Deletes the stored data first. */
  fresh?: boolean;
  /** The folder of the built browser app. */
  webDir?: string;
  /** Shows the sent text messages, so that the sandbox's user can read the codes. */
  print?: (line: string) => void;
}

interface Sandbox {
  url: string;
  storageUrl: string;
  close(): Promise<void>;
}

const NOT_FOUND_PAGE = `<!doctype html>
<html lang="zh-CN">
  <meta name="viewport" content="width=device-width, initial-scale=1" />
  <title>页面不存在</title>
  <p style="margin-top: 40vh; text-align: center; color: #999; font: 14px sans-serif">页面不存在</p>
</html>`;

const SUBJECTS = join(__dirname, 'subjects');

const subjectFiles = () =>
  readdirSync(SUBJECTS, { recursive: true, encoding: 'utf8' })
    .filter(it => /^\w+\.ts$/.test(basename(it)))
    .sort((a, b) => (basename(a) < basename(b) ? -1 : 1));

/** Starts the local platform: all servers that the app calls, with seed data. */
export async function startSandbox(options: SandboxOptions): Promise<Sandbox> {
  const { port, host = '127.0.0.1', dataDir, fresh, webDir, print = () => {} } = options;
  const store = new Store(dataDir, { fresh });
  const accounts = new Accounts(store);
  const observer = new Observer();
  const server = newServer(observer);
  const neighbour = newServer(observer);
  const im = new MessageService(store, accounts);
  const signatures = new Signatures(store);
  const world: World = {
    store,
    accounts,
    smsCodes: new SmsCodes(store, print),
    im,
    signatures,
    server,
    neighbour,
    ...apisFor(server, accounts),
  };

  switches(server, world, observer);
  objectStorage(neighbour, resolve(dataDir, 'objects'));
  chatRobot(neighbour);
  for (const file of subjectFiles()) {
    const { default: subject } = (await import(join(SUBJECTS, file))) as { default: (world: World) => void };
    subject(world);
  }
  if (webDir)
    void server.register(files, {
      root: webDir,
      // The names of these files contain a hash of their content, so browsers may cache them forever.
      setHeaders: (reply, path) => {
        if (path.startsWith(resolve(webDir, 'assets')))
          void reply.header('cache-control', 'max-age=31536000, immutable');
      },
    });
  server.addHook('onResponse', async () => store.save());

  const close = async () => {
    await Promise.all([server.close(), neighbour.close()]);
    store.save();
  };
  try {
    const url = await server.listen({ port, host });
    const ownPort = Number(new URL(url).port || 80);
    const storageUrl = await neighbour.listen({ port: ownPort + 1, host });
    return { url, storageUrl, close };
  } catch (error) {
    await close();
    const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
    if (port === 0 && isTaken) return startSandbox(options);
    throw error;
  }
}

function newServer(observer: Observer): FastifyInstance {
  const server = createServer({ forceCloseConnections: true, bodyLimit: 1 << 24 });
  void server.register(cors, {
    delegator: (request: FastifyRequest, answer) =>
      answer(null, {
        origin: isNeighbour(request),
        methods: ['GET', 'HEAD', 'POST', 'PUT', 'DELETE'],
        exposedHeaders: ['ETag', 'Cache-Control', 'Content-Length', 'Content-Disposition'],
        maxAge: 600,
      }),
  });
  const parse = async (request: FastifyRequest, text: string): Promise<unknown> =>
    text ? JSON.parse(takeOutAddresses(text, request)) : {};
  server.addContentTypeParser<string>('application/json', { parseAs: 'string' }, parse);
  server.setErrorHandler((error: { statusCode?: number; message: string }, _request, reply) => {
    const { statusCode = 500 } = error;
    if (statusCode >= 500) console.error(error);
    return reply.code(statusCode).type('text/plain').send(error.message);
  });
  server.setNotFoundHandler(({ headers }, reply) =>
    headers.accept?.includes('text/html')
      ? reply.code(404).type('text/html; charset=utf-8').send(NOT_FOUND_PAGE)
      : reply.code(404).type('text/plain').send('Not found'),
  );
  guardSwitches(server);
  observer.watch(server);
  return server;
}

/** For CORS: allows pages from this machine, and from the host name under which the sandbox was called. */
function isNeighbour({ headers, hostname }: FastifyRequest): boolean {
  const origin = headers.origin && URL.canParse(headers.origin) ? new URL(headers.origin).hostname : '';
  return ['localhost', '127.0.0.1', hostname].includes(origin);
}
