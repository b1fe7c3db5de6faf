/*
 * Gives out the link to a customer's questionnaire and serves the page behind it. The link is made
 * only for a pair of record and answer ids that occurs in the offers, while the page derives its
 * text from the answer id alone.
 */
import { fail } from '../call';
import { grabOrderSeed } from '../seed/grab_orders';
import type { World } from '../world';
import { page } from './web_site';

const ANSWERS: [question: string, ...answers: string[]][] = [
  ['房屋现在的状况？', '毛坯新房', '住了十年的旧房', '精装交付'],
  ['常住几个人？', '两人', '三口之家', '三代同堂', '一个人和一只猫'],
  ['喜欢哪种风格？', '原木风', '现代简约', '奶油风'],
  ['装修预算是多少？', '10 到 20 万元', '20 到 35 万元'],
  ['打算什么时候开工？', '一个月内', '三个月内', '还没定'],
];

/** What customers have answered about the services that are offered to the staff. */
export default function questionnaires({ api, server, store }: World) {
  const offers = store.open('grab_orders', grabOrderSeed);

  api.get('questionnaireRecord/url', call => {
    const [recordId, answerId] = [call.int('recordId'), call.int('answerId')];
    // Both ids must belong to the same offer; two valid ids from different offers give 404.
    if (!offers.some(it => it.questionnaireRecordId === recordId && it.answerId === answerId))
      fail(404, '问卷不存在');
    return `{platform}static/questionnaire/needs.html?answerId=${answerId}`;
  });

  server.get<{ Querystring: { answerId?: string } }>('/static/questionnaire/needs.html', ({ query }, reply) => {
    // A missing or non-numeric id counts as 0, since NaN would select no answer below.
    const id = Number(query.answerId) || 0;
    // The remainder picks an answer per question, so an id always shows the same page. Id 7 gives
    // index 1 among three answers and index 3 among four.
    const body = ANSWERS.map(([question, ...answers]) => `<h2>${question}</h2><p>${answers[id % answers.length]}</p>`);
    return reply.type('text/html').send(page('需求问卷', body.join('')));
  });
}
