import { yuan } from '@/vesk_base/utils/money';

import { IntentionSheets } from '../../books/intention_sheets';
import { workerContacts } from '../../books/worker_contacts';
import { fail } from '../../call';
import { workers as all, workerTypes } from '../../seed/workers';
import type { World } from '../../world';
import { barePage } from '../app/web_site';

/** The workers' price lists, and who has got in touch with whom. */
export default function workers({ api, server, store }: World) {
  const contacts = workerContacts(store);
  const sheets = new IntentionSheets(store);

  api.post('intention-sheets/:intentionSheetId/matched-workers/:workerId', call => {
    const workerId = all.find(it => it.id === call.int('workerId'))?.id ?? fail(404, '工人不存在');
    const { userId, id: intentionSheetId } = sheets.of(call);
    const isKnown = contacts.some(it => it.intentionSheetId === intentionSheetId && it.workerId === workerId);
    if (!isKnown) contacts.push({ userId, intentionSheetId, workerId });
  });

  server.get<{ Querystring: { id?: string } }>(
    '/static/construction-quotation/work-building.html',
    (request, reply) => {
      const worker = all.find(it => it.id === Number(request.query.id));
      if (!worker) return reply.code(404).type('text/html').send(barePage('暂无报价', ''));
      const prices = workerTypes
        .find(it => it.workerType === worker.workerType)!
        .items.filter(({ id }) => worker.skilled.some(it => it.id === id))
        .map(it => `<h2>${it.name}</h2><p>￥${yuan(it.price)} / ${it.unit}</p>`);
      const body = `<p>${worker.workerTypeName}，从业${worker.seniority}年。以下为人工费，不含材料。</p>`;
      return reply.type('text/html').send(barePage(`${worker.name}的报价`, body + prices.join('')));
    },
  );
}
