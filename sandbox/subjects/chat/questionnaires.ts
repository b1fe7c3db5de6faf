/*
 * Carries a questionnaire to the customer and the answers back, with sent ones in `kept.records`
 * and filled-in ones in `kept.answers`. `saveRecord` posts a card and adds a record, the web page
 * stores choices under a new answer id, and `updateNew` ties that answer to the record and posts
 * the result card. Before the first `updateNew`, answers can exist while their record has no
 * `answerId`.
 */
import { isStaff } from '../../accounts';
import { notice } from '../../books/notices';
import { type Call, fail } from '../../call';
import { chatGroupSeed } from '../../seed/chat/chat_groups';
import { serviceGroupId } from '../../seed/chat/chats';
import { grabOrderSeed } from '../../seed/chat/grab_orders';
import { type QuestionnaireRecord, QUESTIONNAIRES, questionnaireSeed } from '../../seed/chat/questionnaires';
import type { World } from '../../world';
import { card, cardPage } from '../app/web_site';

/**
 * `customerService` is 2. With any other value of `serviceType`, the record gets no group and the
 * card goes directly to the customer.
 */
enum ServiceType {
  service = 1,
  customerService,
}

const questionnaireOf = (id: number) => QUESTIONNAIRES.find(it => it.id === id) ?? fail(404, '问卷不存在');

/** The questionnaires that the staff sends to customers, and the customers' answers. */
export default function questionnaires({ api, im, server, store }: World) {
  const kept = store.open('questionnaires', questionnaireSeed);
  const offers = store.open('grab_orders', grabOrderSeed);
  const groups = store.open('chat_groups', chatGroupSeed);

  const staff = ({ user }: Call) => (isStaff(user) ? user : fail(403, '仅服务人员可以发送问卷'));
  // Customers find only their own records, staff members find all. A record of somebody else gives
  // the same 404 as an unknown id.
  const recordOf = ({ user }: Call, id: number) =>
    kept.records.find(it => it.id === id && (it.customerId === user.id || isStaff(user))) ??
    fail(404, '问卷不存在');

  /** Sends a card to the chat in which the questionnaire was sent. */
  function post(record: QuestionnaireRecord, kind: string, sender: string, receiver: string) {
    // A `groupID` in the record wins over `receiver`. The `questionnaireId` in the card is the id
    // of the record, while the title comes from the questionnaire itself.
    const { id, groupID, answerId } = record;
    const params = { title: questionnaireOf(record.questionnaireId).name, questionnaireId: id, answerId };
    const node = notice(`${groupID ? 'group' : 'single'}_${kind}`, params);
    im.send(sender, { ...(groupID ? { groupID } : { receiver }), node, isWrittenFor: true });
  }

  api.get('questionnaire/getList', call => {
    staff(call);
    // Only records with an `answerId` count, so `sent` turns true when `updateNew` has attached an
    // answer, not when the card goes out.
    const answered = kept.records.filter(it => it.customerId === call.int('customerId') && it.answerId);
    return QUESTIONNAIRES.map(({ id, name, questions }) => ({
      id,
      name,
      questionNum: questions.length,
      sent: answered.some(it => it.questionnaireId === id),
    }));
  });

  api.post('questionnaireRecord/saveRecord', call => {
    const [customerId, type] = [call.int('customerId'), call.int('serviceType')];
    // The new id is one above the last record's, so the list must not be empty and new records
    // must go to the end. The checks for staff and questionnaire run here, before anything is
    // posted or stored.
    const record: QuestionnaireRecord = {
      id: kept.records.at(-1)!.id + 1,
      questionnaireId: questionnaireOf(call.int('questionnaireId')).id,
      customerId,
      sender: staff(call).tid,
    };
    if (type === ServiceType.customerService) record.groupID = serviceGroupId(String(customerId));
    if (type === ServiceType.service)
      record.groupID =
        groups.find(it => it.businessId === call.int('serveRecordId'))?.imGroupId ??
        fail(404, '服务群不存在');
    // Posting comes before storing, so an error thrown in `post` leaves no record behind.
    post(record, 'questionnaire_message', record.sender, `brask_${customerId}`);
    kept.records.push(record);
    return record.id;
  });

  api.get('questionnaireRecord/url', call => {
    const [recordId, answerId] = [call.int('recordId'), call.int('answerId', null)];
    // Record and answer must both match the same offer. This runs before `recordOf`, so the
    // answers of an offer need no entry in `kept.records`.
    if (offers.some(it => it.questionnaireRecordId === recordId && it.answerId === answerId))
      return `{platform}static/questionnaire/needs.html?answerId=${answerId}`;
    return `{platform}static/questionnaire/index.html?recordId=${recordOf(call, recordId).id}`;
  });

  api.post('questionnaireRecord/updateNew', call => {
    const record = recordOf(call, call.int('id'));
    const answerId = call.int('answerId');
    if (!kept.answers.some(it => it.id === answerId && it.recordId === record.id)) fail(404, '答卷不存在');
    // Repeating the call with the same answer posts no second card. A different answer replaces
    // the old one and is posted again.
    if (record.answerId === answerId) return;
    record.answerId = answerId;
    // The direction is reversed here: the customer is the sender, and the staff member who sent
    // the questionnaire is the receiver.
    post(record, 'questionnaire_result_message', `brask_${record.customerId}`, record.sender);
  });

  // The endpoints for the questionnaire's web page.

  api.get('questionnaireRecord/:id/sheet', call => {
    const { questionnaireId, answerId } = recordOf(call, call.int('id'));
    return {
      ...questionnaireOf(questionnaireId),
      choices: kept.answers.find(it => it.id === answerId)?.choices,
    };
  });

  api.post('questionnaireRecord/:id/answers', call => {
    const record = recordOf(call, call.int('id'));
    // Needed in addition to `recordOf`, which lets staff members through.
    if (record.customerId !== call.user.id) fail(403, '仅业主可以填写问卷');
    // Accepts a single value as well as a list: 2 becomes `[2]`. If `choices` is missing, the
    // first question is refused.
    const given = [call.body.choices].flat();
    const choices = questionnaireOf(record.questionnaireId).questions.map(([, ...answers], index) => {
      // Compares positions, not texts, and strictly. With three answers, 2 is accepted, while 3 or
      // the string "2" gives -1 and an error that names the question, counted from 1.
      const choice = answers.findIndex((_, at) => at === given[index]);
      return choice < 0 ? fail(400, `请回答第${index + 1}题`) : choice;
    });
    const id = kept.answers.at(-1)!.id + 1;
    kept.answers.push({ id, recordId: record.id, choices });
    return id;
  });

  /** The web page with the answers of a customer whose order is offered to the staff. */
  server.get<{ Querystring: { answerId?: string } }>(
    '/static/questionnaire/needs.html',
    ({ query }, reply) => {
      // A missing or non-numeric id becomes 0. The remainder picks one answer per question: id 7
      // picks index 1 of three answers and index 3 of four. The stored answers are not read here.
      const id = Number(query.answerId) || 0;
      const body = questionnaireOf(1).questions.map(
        ([question, ...answers]) => `<h2>${question}</h2><p>${answers[id % answers.length]}</p>`,
      );
      return reply.type('text/html').send(cardPage('需求问卷', card(...body)));
    },
  );
}
