import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

import files from '@fastify/static';
import type { FastifyInstance, FastifyRequest } from 'fastify';

import { CHANNELS } from '@/vesk_webview/bridge/requests';

import type { World } from '../../world';

const ROOT = join(__dirname, '../../web');

/**
 * The platform's web pages, from three hosts: the app's own, a foreign one (the neighbour) and the shopping mall,
 * which goes by a name of its own (`mall.localhost`). "bridge.html" tries everything between page and app.
 */
export default function webSite({ server, neighbour }: World) {
  serve(server, server);
  serve(neighbour, server);
}

function serve(host: FastifyInstance, app: FastifyInstance) {
  host.get('/static/bridge.js', (request, reply) => {
    const settings = {
      channels: CHANNELS,
      appOrigins: originsOf(app, request),
      storage: `${request.protocol}://${request.hostname}:${portOf(app) + 1}/storage/`,
    };
    const script = readFileSync(join(ROOT, 'bridge.js'), 'utf8');
    return reply.type('text/javascript').send(`const SETTINGS = ${JSON.stringify(settings)};\n${script}`);
  });

  host.get('/static/slow.html', async (_request, reply) => {
    await wait(3000);
    return reply.type('text/html').send(page('很慢的页面', '<p>终于到了。</p>'));
  });

  // Leads on at once; who comes back to it is to leave.
  host.get('/static/redirect/start.html', (_request, reply) =>
    reply
      .type('text/html')
      .send(page('转发', '<script>location.replace("/static/bridge.html?page=3")</script>')),
  );

  /** What the mall knows of its visitor. */
  host.get('/static/mall.html', ({ headers }, reply) => {
    const session = /(?:^|; )SCN=([^;]*)/.exec(headers.cookie ?? '')?.[1];
    return reply.type('text/html').send(page('商城', `<p id="session">${session ? '已登录' : '未登录'}</p>`));
  });

  void host.register(files, { root: ROOT, prefix: '/static/', decorateReply: false });
}

const portOf = (app: FastifyInstance) => (app.server.address() as { port: number }).port;

/** The addresses under which the app may stand around a page. */
function originsOf(app: FastifyInstance, request: FastifyRequest): string[] {
  const port = portOf(app);
  const names = new Set(['localhost', '127.0.0.1', request.hostname]);
  // `npm run dev` serves the app one port before.
  return [...names].flatMap(name => [port, port - 1].map(it => `${request.protocol}://${name}:${it}`));
}

export const page = (title: string, body: string) => `<!doctype html>
<html lang="zh-CN">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width, initial-scale=1" />
  <title>${title}</title>
  <script src="/static/bridge.js"></script>
  <link rel="stylesheet" href="/static/page.css" />
  <h1>${title}</h1>
  ${body}
</html>`;

/** A page that the app shows without a bar of its own: it brings the way back. */
export const barePage = (title: string, body: string) =>
  page(
    title,
    `<style>
      h1 { position: sticky; top: 0; margin: -16px -16px 12px; padding: 12px 48px; background: #fff; font-size: 16px; text-align: center }
      #back { position: fixed; top: 0; left: 0; width: 48px; height: 48px; background: none; color: #111; font-size: 28px; line-height: 1 }
    </style>
    <button id="back" aria-label="返回" onclick="_APP_ACTION_pageBack.postMessage('')">‹</button>${body}`,
  );
