import { yuan } from '@/vesk_base/utils/money';

import { dueOf, type Line, type Order, priceOf, whole } from '../../books/order';
import { OrderBook } from '../../books/order_book';
import { payRecordOf } from '../../books/order_views';
import type { World } from '../../world';
import { page } from '../app/web_site';

const STYLE = `<style>
  .row { display: flex; justify-content: space-between; margin: 0; padding: 10px 0; border-bottom: 1px solid #f2f2f2 }
  .row small { margin-left: 8px; color: #999 }
  .pay { width: 100%; margin-top: 24px; padding: 12px; background: #35c4c4; color: #fff; font-size: 16px }
</style>`;

/** The app shows this page without a bar of its own. */
const WAY_BACK = `<button onclick="_APP_ACTION_pageBack.postMessage('')">返回</button>`;

const row = (label: string, note: string, fen: number) =>
  `<p class="row"><span>${label}<small>${note}</small></span><b>¥${yuan(fen)}</b></p>`;

function sheet(order: Order, line: Line) {
  const due = dueOf(order);
  const request = JSON.stringify({ orderPayRecordVO: payRecordOf(order) });
  return [
    STYLE,
    `<h2>${line.spuName}</h2>`,
    row(line.name, `${line.number}${line.unit} × ¥${yuan(line.price)}`, priceOf([line]).amount),
    '<h2>付款计划</h2>',
    ...order.payments.map(it => row(it.reason ?? '全款', it.payTime ? '已支付' : '未支付', whole(it))),
    due
      ? `<button class="pay" onclick='_APP_ACTION_pay.postMessage(JSON.stringify(${request}))'>支付${due.reason ?? ''} ¥${yuan(whole(due))}</button>`
      : '',
  ].join('');
}

/** The web page of a worker's quotation, from which its next stage can be paid. */
export default function quotationPage(world: World) {
  const book = OrderBook.of(world);

  world.server.get<{ Querystring: { quotationId?: string } }>(
    '/h5/app-pages/quotation/detail.html',
    ({ query }, reply) => {
      const isMeant = (line: Line) => line.quotationId === Number(query.quotationId);
      const order = book.all.find(it => it.lines.some(isMeant));
      const body = order ? sheet(order, order.lines.find(isMeant)!) : '<p>该报价单不存在或已失效。</p>';
      return reply.type('text/html').send(page('报价单', WAY_BACK + body));
    },
  );
}
