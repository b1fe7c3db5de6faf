/*
 * Renders the assistant's pages as HTML strings from the seed data and from the sheets in the
 * store. Each page is a function that takes the query and returns its HTML or undefined; `serve`
 * adds the route and the status, and fills in the addresses last. `row` and `picture` escape the
 * values they get, which matters for sheets, because their remarks are free text from customers.
 */
import type { FastifyRequest } from 'fastify';

import { yuan } from '@/vesk_base/utils/money';

import { fillInAddresses } from '../../addresses';
import { IntentionSheets } from '../../books/intention_sheets';
import { dayText } from '../../china_time';
import { workerTypes } from '../../seed/workers';
import type { World } from '../../world';
import { barePage, page } from '../app/web_site';

type Query = Record<string, string | undefined>;

/**
 * Works in a single pass, so the "&" of a new reference is not escaped again: "<" becomes "&#60;".
 */
const escape = (text: string) => text.replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`);

/**
 * Escaping leaves braces alone, so `{storage}` survives until `serve` replaces it.
 */
const picture = (url: string) =>
  `<img src="${escape(url)}" alt="" style="display: block; width: 100%; margin-bottom: 12px; border-radius: 8px" />`;

/**
 * Only `value` is escaped, so `name` must be fixed text or come from the seed data. `pre-wrap`
 * keeps the line breaks of remarks.
 */
const row = (name: string, value: string) =>
  `<p style="display: flex; gap: 16px"><span style="flex: none; min-width: 4em; color: #999">${name}</span>
  <span style="flex: 1; white-space: pre-wrap; overflow-wrap: anywhere">${escape(value)}</span></p>`;

/**
 * The empty block is 64 px high, more than the button's 44 px plus its distance of 16 px, so the
 * last row can be scrolled clear of the fixed button.
 */
const TO_ASSISTANT = `<div style="height: 64px"></div>
  <button onclick="_APP_ACTION_jobSelection.postMessage('')" style="position: fixed; inset: auto 16px 16px; height: 44px;
    margin: 0; border-radius: 6px; background: #35c4c4; color: #fff; font-size: 16px">立即找工人</button>`;

/** The web pages of the construction assistant: its introduction, a type of workers, and an intention sheet. */
export default function assistantPages({ server, store }: World) {
  const sheets = new IntentionSheets(store);

  /** Serves the page that `build` returns, or a 404 page if it returns undefined. */
  const serve = (path: string, build: (query: Query) => string | undefined) =>
    server.get(`/static/${path}`, (request: FastifyRequest<{ Querystring: Query }>, reply) => {
      const html = build(request.query);
      void reply.code(html ? 200 : 404).type('text/html');
      return reply.send(fillInAddresses(html ?? barePage('内容不存在', ''), request));
    });

  serve('find-worker/index.html', () => {
    const promise = '<p>每位工人都有过往工地照片和业主评价。明码标价，工费由平台托管。</p><h2>可选工种</h2>';
    const types = workerTypes.map(it => row(it.workerTypeName, it.items.map(({ name }) => name).join('、')));
    return barePage(
      '找工长选工人',
      picture('{storage}sites/tiles.webp') + promise + types.join('') + TO_ASSISTANT,
    );
  });

  serve('worker-type-detail/index.html', ({ id }) => {
    // A missing id becomes NaN, which equals no type, and so leads to the 404 page.
    const type = workerTypes.find(it => it.workerType === Number(id));
    if (!type) return undefined;
    const prices = type.items.map(it => row(it.name, `￥${yuan(it.price)} / ${it.unit}`));
    return barePage(
      type.workerTypeName,
      `${picture(type.photo)}<h2>参考人工费（不含材料）</h2>${prices.join('')}`,
    );
  });

  serve('intention-sheet/index.html', ({ key }) => {
    const sheet = sheets.all.find(it => it.key === key);
    if (!sheet) return undefined;
    // The type is found because a sheet is only stored with a type from the same seed data.
    // Removing a type there would break the pages of its sheets.
    const { workerTypeName, items } = workerTypes.find(it => it.workerType === sheet.workerType)!;
    // Gives the names in the order of the seed data and without repeats: the ids [3, 1, 3] show
    // item 1 and item 3 once each, if the seed lists them so.
    const names = items.filter(it => sheet.itemIds.includes(it.id)).map(it => it.name);
    const rows = [
      row('施工位置', sheet.place),
      row('施工时间', sheet.startTime === null ? '不确定' : dayText(sheet.startTime)),
      row('工种', workerTypeName),
      row('施工项', names.join('、')),
      row('施工需求', sheet.remarks || '无'),
    ];
    // Hides the heading, because the app's title bar already shows it.
    return page(
      '装修意向单',
      ['<style>h1 { display: none }</style>', ...rows, ...sheet.images.map(picture)].join(''),
    );
  });
}
