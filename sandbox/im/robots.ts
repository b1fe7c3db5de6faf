/*
 * Answers messages in place of staff members who have no app connected. `employRobots` installs
 * itself as the message service's `onSent` hook, looks for an adviser among the chat's other
 * participants, chooses the answer at once and sends it after a delay. Nothing is remembered about
 * a conversation except one counter, which all chats share.
 */
import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { serviceGroupId } from '../seed/chat/chats';
import { designers } from '../seed/people';
import { workers } from '../seed/workers';
import type { Chat } from './chat_book';
import type { MessageService } from './message_service';
import type { Message } from './types';

/** Milliseconds before an automatic reply. */
const REPLY_DELAY = 1200;

/**
 * The first matching expression wins, so the order of `answers` matters: a designer asked about
 * both 价 and 多久 talks about the price. `others` must not be empty, because its length is the
 * divisor that selects a reply.
 */
interface Adviser {
  /** Replies to messages that match the expression. */
  answers: [words: RegExp, answer: string][];
  /** Replies to all other messages, in turn. */
  others: string[];
}

const designer: Adviser = {
  answers: [
    [/价|钱|预算|费用/, '按您家的面积，全屋设计加基础施工大约在12万到15万之间，我先出一份明细给您看看。'],
    [/时间|什么时候|多久|几天/, '平面方案三天内给您，确认后一周左右出效果图。'],
    [/风格|颜色|配色/, '您家采光不错，奶油白配原木会很耐看，我把参考图整理好发您。'],
    [/你好|您好|在吗/, '您好，我在的，您请说。'],
  ],
  others: [
    '好的，我记下了，今天下班前给您回复。',
    '明白，这一点我会放进方案里。',
    '方便的话可以再拍两张现场照片给我，我好确认尺寸。',
  ],
};

const worker: Adviser = {
  answers: [
    [/价|钱|费用/, '单价都在我的报价里，总数要到现场量过才算得准。'],
    [/时间|什么时候|多久|几天/, '手上的活这周收尾，下周一就能进场。'],
  ],
  others: ['您好，需求我看到了，哪天方便我去现场看看？', '行，没问题。', '您拍两张现场照片给我，我先看看。'],
};

/**
 * Also compared with the chosen answer later, to decide whether the chat ends.
 */
const FAREWELL = '感谢您的咨询，本次服务到此结束，祝您生活愉快。';

const service: Adviser = {
  answers: [
    [/再见|结束|没有了/, FAREWELL],
    [/订单|发货|物流/, '您的订单我帮您查一下，一般下单后48小时内安排发货，稍后把物流信息发给您。'],
    [/退|换|售后/, '签收七天内都可以申请退换，您在订单详情里提交申请就可以，我这边会优先处理。'],
    [/价|钱|优惠|活动/, '目前新房装修季活动还在进行，满一万减八百，需要我帮您算一下吗？'],
    [/你好|您好|在吗/, '您好，我在的，很高兴为您服务。'],
  ],
  others: [
    '好的，已经为您记录，稍后会有专人联系您。',
    '收到，我马上帮您核实。',
    '请问还有其他可以帮到您的吗？没有的话回复“再见”即可结束服务。',
  ],
};

/** The staff for whom the sandbox replies, unless a user is signed in as them. */
const advisers: Record<string, Adviser> = {
  ...Object.fromEntries(designers.map(({ id }) => [`brask_${id}`, designer])),
  ...Object.fromEntries(workers.map(({ id }) => [`brask_${id}`, worker])),
  brask_2001: service,
  brask_2002: service,
};

export function employRobots(im: MessageService) {
  let turn = 0;
  im.onSent = (chat: Chat, { node }: Message) => {
    // In a group, the first member who qualifies replies, so one message gets at most one answer.
    const others = chat.userID ? [chat.userID] : im.groupOf(chat.groupID).members.map(it => it.userID);
    const adviserID = others.find(
      it => it !== chat.viewer && Object.hasOwn(advisers, it) && !im.mailboxes.isAttended(it),
    );
    // Messages written by advisers get no automatic answer, even if another adviser is in the
    // chat.
    if (!adviserID || chat.viewer in advisers) return;
    const { answers, others: rest } = advisers[adviserID]!;
    const text = node.nodeType === NodeType.Text && 'content' in node ? (node.content ?? '') : '';
    // The counter advances only when no expression matches. With three replies, turn 4 selects
    // index 1.
    const answer = answers.find(([words]) => words.test(text))?.[1] ?? rest[turn++ % rest.length]!;
    // The direction is reversed: the user who wrote is now the receiver.
    const target = chat.userID ? { receiver: chat.viewer } : { groupID: chat.groupID };
    setTimeout(() => {
      // The group may have been dismissed meanwhile.
      if (chat.groupID && !im.book.group(chat.groupID)) return;
      // The farewell must go out before the group is dismissed. Only the customer's own service
      // group is dismissed, not other chats where the same words are sent.
      im.send(adviserID, { ...target, node: { nodeType: NodeType.Text, content: answer } });
      if (answer === FAREWELL && chat.groupID === serviceGroupId(chat.viewer))
        im.dismissGroup(chat.groupID, adviserID);
    }, REPLY_DELAY).unref();
  };
}
