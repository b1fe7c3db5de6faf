import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

import files from '@fastify/static';
import type { FastifyInstance, FastifyRequest } from 'fastify';

import { CHANNELS } from '@/vesk_webview/bridge/requests';

import type { World } from '../../world';

const ROOT = join(__dirname, '../../web');

/**
 * The platform's web pages on three hosts: the platform's own, a foreign one (`neighbour`) and a shopping mall with a
 * host name of its own (`mall.localhost`). "bridge.html" has a button for each message that a page can send to the app.
 */
export default function webSite({ server, neighbour }: World) {
  serve(server, server);
  serve(neighbour, server);

  // New designers get links to a desktop program for service providers. The sandbox has no such program to download.
  const notice = card('<h2>Terravo服务者PC端</h2><p>演示环境不提供安装包。</p>');
  server.get('/download/*', (_request, reply) => reply.type('text/html').send(cardPage('下载', notice)));
}

function serve(host: FastifyInstance, app: FastifyInstance) {
  host.get('/static/bridge.js', (request, reply) => {
    const settings = {
      channels: CHANNELS,
      appOrigins: originsOf(app, request),
      storage: storageOf(app, request),
    };
    const script = readFileSync(join(ROOT, 'bridge.js'), 'utf8');
    return reply.type('text/javascript').send(`const SETTINGS = ${JSON.stringify(settings)};\n${script}`);
  });

  host.get('/static/slow.html', async (_request, reply) => {
    await wait(3000);
    return reply.type('text/html').send(page('很慢的页面', '<p>终于到了。</p>'));
  });

  // A page that only redirects. Going back to it would redirect again, so the app has to close its own page instead.
  host.get('/static/redirect/start.html', (_request, reply) =>
    reply
      .type('text/html')
      .send(page('转发', '<script>location.replace("/static/bridge.html?page=3")</script>')),
  );

  void host.register(files, { root: ROOT, prefix: '/static/', decorateReply: false });
}

const portOf = (app: FastifyInstance) => (app.server.address() as { port: number }).port;

/** The URL of the object storage, for a request to any of the hosts. */
export const storageOf = (app: FastifyInstance, { protocol, hostname }: FastifyRequest) =>
  `${protocol}://${hostname}:${portOf(app) + 1}/storage/`;

/** The origins of the browser app, which shows web pages in iframes. */
function originsOf(app: FastifyInstance, request: FastifyRequest): string[] {
  const port = portOf(app);
  const names = new Set(['localhost', '127.0.0.1', request.hostname]);
  // `npm run dev` serves the app on the port before the sandbox's.
  return [...names].flatMap(name => [port, port - 1].map(it => `${request.protocol}://${name}:${it}`));
}

const html = (title: string, body: string) => `<!doctype html>
<html lang="zh-CN">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover" />
  <title>${title}</title>
  <script src="/static/bridge.js"></script>
  <link rel="stylesheet" href="/static/page.css" />
  ${body}
</html>`;

/** The attribute that makes a tap send a message to the app. */
export function onTap(channel: string, message: object = {}) {
  const script = `${channel}.postMessage(JSON.stringify(${JSON.stringify(message)}))`;
  return `onclick="${script.replaceAll('&', '&amp;').replaceAll('"', '&quot;')}"`;
}

const titleBar = (title: string) =>
  `<nav><button id="back" class="arrow" aria-label="返回" ${onTap('_APP_ACTION_pageBack')}></button><h1>${title}</h1></nav>`;

/** A page with a heading and no title bar. */
export const page = (title: string, body: string) => html(title, `<h1>${title}</h1>${body}`);

/** A page with a title bar and a back button, for which the app shows no bar. */
export const barePage = (title: string, body: string) => html(title, titleBar(title) + body);

/** A page of white cards. With `isBare` it has a title bar, because the app shows none. */
export const cardPage = (title: string, body: string, { isBare = false } = {}) =>
  html(title, `<link rel="stylesheet" href="/static/services.css" />${isBare ? titleBar(title) : ''}${body}`);

export const card = (...parts: string[]) => `<section>${parts.join('')}</section>`;

export const mainButton = (label: string, channel: string, message: object) =>
  `<button class="main" ${onTap(channel, message)}>${label}</button>`;
