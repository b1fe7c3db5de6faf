import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import type { Account } from '../../accounts';
import { notice } from '../../books/notices';
import { fail } from '../../call';
import { isAgent, ServiceQueue } from '../../im/service_queue';
import { serviceGroupId } from '../../seed/chat/chats';
import type { World } from '../../world';

/** Milliseconds that the simulated agent needs for each customer in the queue. */
const AGENT_PAUSE = 2000;

const QUESTIONS: [question: string, answer: string][] = [
  ['如何预约上门量房？', '在首页点“量房”，选好房屋并下单，设计师会在24小时内联系您约定时间。'],
  ['订单多久发货？', '现货在付款后48小时内发出，定制商品以订单详情里的工期为准。'],
  ['怎么申请退换货？', '签收七天内可以申请。点下方的“选择订单”把订单发给我们，再转人工客服即可。'],
  ['装修款如何分期支付？', '施工订单按阶段付款：每个阶段验收之后，再支付下一阶段的费用。'],
];

/** The customer service: automatic answers, and the queue of customers who wait for an agent. */
export default function serviceQueue(world: World) {
  const { api, accounts, im, server, store } = world;
  const queue = new ServiceQueue(world);
  const desk = store.open('service_desk', () => ({ isOpen: true, playsAgent: true }));
  const agent = (user: Account) => (isAgent(user) ? user : fail(403, '仅客服可以接单'));
  let nextTurn: NodeJS.Timeout | undefined;

  /** Accepts one waiting customer after another, up to this one. Pauses while a user is signed in as an agent. */
  function playAgent(customer: string) {
    clearTimeout(nextTurn);
    nextTurn = setTimeout(() => {
      const agents = accounts.all.filter(isAgent);
      if (!desk.playsAgent || !queue.placeOf(customer)) return;
      if (!agents.some(it => im.mailboxes.isAttended(it.tid))) queue.accept(agents[0]!);
      playAgent(customer);
    }, AGENT_PAUSE).unref();
  }

  api.post('server/chatGroup/:businessId/afterEnterButlerGroup', call => {
    const { id, tid } = call.user;
    if (call.int('businessId') !== id) fail(403, '您不在该群');
    return { isGroupButlerExist: queue.hasAgent(tid), queuePosition: queue.placeOf(tid) };
  });

  api.get('smartQuestionAndAnswer/listQuestion', () =>
    QUESTIONS.map(([question], index) => ({ id: index + 1, question })),
  );

  api.post('smartQuestionAndAnswer/getImSmartAnswer', call => {
    const { tid } = call.user;
    const [question, answer] = QUESTIONS[call.int('id') - 1] ?? fail(404, '问题不存在');
    return {
      answer,
      questionSeqId: im.storeInServiceChat(tid, tid, { nodeType: NodeType.Text, content: question }).seq,
      answerSeqId: im.storeInServiceChat(
        tid,
        'administrator',
        notice('group_customer_answer', { content: answer }),
      ).seq,
    };
  });

  api.post('customer/advisory/lineUp', ({ user: { tid } }) => {
    if (!desk.isOpen && !queue.hasAgent(tid)) fail(6905, '人工客服的服务时间是9:00-21:00，您可以先在此留言');
    const place = queue.lineUp(tid);
    if (place) playAgent(tid);
    return place;
  });

  api.get('customer/advisory/queue/size', ({ user }) => agent(user) && queue.size);
  api.post('customer/advisory/accept', ({ user }) => queue.accept(agent(user)));

  /** Puts `user` into the queue, by account name or chat id, and returns the position. */
  server.post<{ Body: { user: string } }>('/_test/queue', async ({ body }) => ({
    place: queue.lineUp(accounts.named(body.user)?.tid ?? body.user),
  }));

  /**
   * Sets whether the customer service is open (`isOpen`) and whether the sandbox simulates its agent (`playsAgent`).
   * `leave` names a customer whose chat with the agent ends.
   */
  server.post<{ Body: Partial<typeof desk> & { leave?: string } }>('/_test/service', async ({ body }) => {
    const { leave, ...change } = body;
    if (leave) im.dismissGroup(serviceGroupId(accounts.named(leave)?.tid ?? leave));
    return Object.assign(desk, change);
  });
}
