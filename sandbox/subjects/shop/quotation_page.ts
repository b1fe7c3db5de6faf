/*
 * Renders a quotation as HTML from the order that has a line with its id. The page shows the work,
 * then the payment plan with the state of each stage, and a button while a stage is due. The
 * button only hands the payment record to the app, which carries out the payment.
 */
import { yuan } from '@/vesk_base/utils/money';

import { dueOf, type Line, type Order, priceOf, totalOf } from '../../books/order';
import { OrderBook } from '../../books/order_book';
import { payRecordOf } from '../../books/order_views';
import type { World } from '../../world';
import { card, cardPage, mainButton } from '../app/web_site';

const row = (label: string, note: string, fen: number) =>
  `<li><span>${label} <small>${note}</small></span><b>¥${yuan(fen)}</b></li>`;

const list = (heading: string, rows: string[]) => card(`<h2>${heading}</h2><ul>`, ...rows, '</ul>');

function sheet(order: Order, line: Line) {
  const due = dueOf(order);
  const work = row(line.name, `${line.number}${line.unit} × ¥${yuan(line.price)}`, priceOf([line]).amount);
  // A payment without a reason is labelled as the full amount. `payTime` alone decides whether a
  // stage shows as paid.
  const plan = order.payments.map(it =>
    row(it.reason ?? '全款', it.payTime ? '已支付' : '未支付', totalOf(it)),
  );
  const lists = list(line.spuName, [work]) + list('付款计划', plan);
  // With nothing left to pay, the page ends after the lists and has no button.
  if (!due) return lists;
  const label = `支付${due.reason ?? ''} ¥${yuan(totalOf(due))}`;
  return lists + mainButton(label, '_APP_ACTION_pay', { orderPayRecordVO: payRecordOf(order) });
}

const GONE = card('<p class="centred">该报价单不存在或已失效。</p>');

/** The web page of a worker's quotation, on which the customer can pay the next stage. */
export default function quotationPage(world: World) {
  const book = OrderBook.of(world);

  world.server.get<{ Querystring: { quotationId?: string } }>(
    '/h5/app-pages/quotation/detail.html',
    ({ query }, reply) => {
      // Without an id in the query, `Number` gives NaN, which equals nothing, so the visitor gets
      // the `GONE` page.
      const isMeant = (line: Line) => line.quotationId === Number(query.quotationId);
      const order = book.all.find(it => it.lines.some(isMeant));
      const body = order ? sheet(order, order.lines.find(isMeant)!) : GONE;
      return reply.type('text/html').send(cardPage('报价单', body, { isBare: true }));
    },
  );
}
