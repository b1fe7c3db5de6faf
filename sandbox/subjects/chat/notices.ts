/*
 * Listens to three events and turns each into chat messages. The listeners choose the recipients
 * and build the notices, while `tell` maps a user id to a chat id and sends. For comments and
 * marks, the user who caused the event is not notified of it.
 */
import { yuan } from '@/vesk_base/utils/money';

import { CaseBook } from '../../books/case_book';
import { commentNotice, intentionNotice, markNotice, notice, type People } from '../../books/notices';
import { paidOf, totalOf } from '../../books/order';
import { OrderBook } from '../../books/order_book';
import type { Node } from '../../im/types';
import type { World } from '../../world';

/** Notifies users of comments, likes and collections of their cases, of replies to their comments, and of payments. */
export default function notices(world: World) {
  const { accounts, im } = world;
  const cases = CaseBook.of(world);
  const people: People = id => cases.person(id);
  const accountOf = (id: number) => accounts.all.find(it => it.id === id);

  /** Sends a notification, unless the user has no account, like most authors. */
  function tell(sender: string, userId: number, node: Node) {
    const receiver = accountOf(userId)?.tid;
    if (receiver) im.send(sender, { receiver, node });
  }

  cases.commented.listen(comment => {
    const it = cases.find(comment.caseId);
    // Stays undefined if the comment answers no other, and then only the author of the case can be
    // notified.
    const answered = cases.comments.find(({ id }) => id === comment.answerTo)?.userId;
    if (answered && answered !== comment.userId)
      tell('commentAndReply', answered, commentNotice(comment, it, people, answered));
    // An author whose own comment was answered has already received the reply notice. If author 5
    // commented and user 8 replies, 5 gets one message, not two.
    if (it.braskId !== comment.userId && it.braskId !== answered)
      tell('commentAndReply', it.braskId, commentNotice(comment, it, people));
  });

  cases.marked.listen(mark => {
    const it = cases.find(mark.caseId);
    if (it.braskId === mark.userId) return;
    tell('collectionAndLike', it.braskId, markNotice(mark, it, people));
    // A collection also counts as a sign of interest, but not from accounts that hold a role.
    if (mark.kind === 'collection' && !accountOf(mark.userId)?.roleVOList?.length)
      tell('intentionUser', it.braskId, intentionNotice(mark.userId, it, people));
  });

  OrderBook.of(world).paid.listen(order => {
    // Reports only the last entry of `paidOf`, not the sum of all. The entry must therefore exist
    // by the time the event fires.
    const params = {
      orderId: order.id,
      orderCode: order.orderNo,
      amount: yuan(totalOf(paidOf(order).at(-1)!)),
    };
    tell('administrator', order.customerId, notice('sys_order_paid', params));
  });
}
