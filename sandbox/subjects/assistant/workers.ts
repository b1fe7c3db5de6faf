/*
 * Records that a customer has contacted a worker, and renders a worker's price list. The records
 * are shared through the store with the list of matched workers, which derives its `communicated`
 * flag from them. The price list reads only seed data, so it needs no sheet and changes nothing.
 */
import { yuan } from '@/vesk_base/utils/money';

import { fillInAddresses } from '../../addresses';
import { IntentionSheets } from '../../books/intention_sheets';
import { workerContacts } from '../../books/worker_contacts';
import { fail } from '../../call';
import { workers as all, workerTypes } from '../../seed/workers';
import type { World } from '../../world';
import { barePage, card, cardPage } from '../app/web_site';

/** The workers' price lists, and the records of which customer has contacted which worker. */
export default function workers({ api, server, store }: World) {
  const contacts = workerContacts(store);
  const sheets = new IntentionSheets(store);

  api.post('intention-sheets/:intentionSheetId/matched-workers/:workerId', call => {
    const workerId = all.find(it => it.id === call.int('workerId'))?.id ?? fail(404, '工人不存在');
    // The record takes its `userId` from the sheet, so it stays consistent with the sheet it
    // refers to.
    const { userId, id: intentionSheetId } = sheets.of(call);
    // Keeps one record for each pair: repeating sheet 7 with worker 3 adds nothing, while sheet 8
    // with worker 3 gets its own.
    const isKnown = contacts.some(it => it.intentionSheetId === intentionSheetId && it.workerId === workerId);
    if (!isKnown) contacts.push({ userId, intentionSheetId, workerId });
  });

  server.get<{ Querystring: { id?: string } }>(
    '/static/construction-quotation/work-building.html',
    (request, reply) => {
      const worker = all.find(it => it.id === Number(request.query.id));
      if (!worker)
        return reply
          .code(404)
          .type('text/html')
          .send(barePage('暂无报价', '<p>这位师傅还没有公布报价。</p>'));
      const { photo, items } = workerTypes.find(it => it.workerType === worker.workerType)!;
      // Prices belong to the type of worker; `skilled` only selects which of them appear.
      const prices = items
        .filter(({ id }) => worker.skilled.some(it => it.id === id))
        .map(it => `<li><span>${it.name}</span><b class="state1">￥${yuan(it.price)} / ${it.unit}</b></li>`);
      // The photo's address is filled in here because the finished page does not pass through
      // `fillInAddresses`.
      const body = [
        card(
          `<figure><img alt="" src="${fillInAddresses(photo, request)}" /></figure>`,
          `<h2>${worker.name} · ${worker.workerTypeName}</h2>`,
          `<small>${worker.nativePlace}人，从业${worker.seniority}年</small>`,
        ),
        card('<h2>人工费</h2>', `<ul>${prices.join('')}</ul>`),
        card('<h2>计价说明</h2>', '<small>以上不含材料。工程量按完工后的实测结算，验收合格再付款。</small>'),
      ];
      return reply.type('text/html').send(cardPage(`${worker.name}的报价`, body.join(''), { isBare: true }));
    },
  );
}
