import {
  commentNotice,
  grabOrderNotice,
  intentionNotice,
  markNotice,
  type People,
} from '../../books/notices';
import { atDaytime, HOUR } from '../../china_time';
import { now } from '../../clock';
import type { Node } from '../../im/types';
import { accountSeed } from '../accounts';
import { commentSeed } from '../content/comments';
import { markSeed } from '../content/favorites';
import { homeCaseSeed } from '../content/home_cases';
import { designers } from '../people';
import { grabOrderSeed } from './grab_orders';

const [ANNA, BEN, STAFF, AGENT, DESIGNER] = [1001, 1002, 2001, 2002, 3001];

/** A notification, with its age in seconds. */
type Told = [ago: number, notice: Node];

export const secondsSince = (time: number) => Math.floor((now() - atDaytime(time)) / 1000);

const people: People = id => [...accountSeed(), ...designers].find(it => it.id === id)!;

/** The chats with the platform's notifications, in the format of `conversations` in `chats.ts`. */
export function noticeChats() {
  const cases = homeCaseSeed();
  const comments = commentSeed();
  const offers = grabOrderSeed().slice(-3);
  const works = cases.filter(it => it.braskId === DESIGNER);
  const keptByAnna = works.find(({ id }) => markSeed().some(it => it.caseId === id))!;

  const commentsFor = (userId: number) =>
    comments.flatMap((comment): Told[] => {
      const it = cases.find(({ id }) => id === comment.caseId)!;
      const isReply = comments.find(({ id }) => id === comment.answerTo)?.userId === userId;
      if (comment.userId === userId || (!isReply && it.braskId !== userId)) return [];
      return [
        [secondsSince(comment.createTime), commentNotice(comment, it, people, isReply ? userId : undefined)],
      ];
    });
  const marks = works.map((it, index): Told => {
    const mark = { kind: index % 3 === 1 ? 'collection' : 'like', userId: 3003 + (index % 10) } as const;
    return [secondsSince(now() - (index * 17 + 2) * HOUR), markNotice(mark, it, people)];
  });
  const grabs = offers.map((it): Told => [secondsSince(it.createTime), grabOrderNotice(it)]);
  const intentions: Told[] = [
    [secondsSince(now() - 50 * HOUR), intentionNotice(BEN, works[1]!, people)],
    [secondsSince(now() - 28 * HOUR), intentionNotice(ANNA, keptByAnna, people)],
  ];

  const chat = (userId: number, sender: string, unread: number, told: Told[]) => {
    const lines = told.toSorted(([a], [b]) => b - a).map((it): [string, ...Told] => [sender, ...it]);
    return [`brask_${userId}|${sender}`, unread, lines] satisfies [string, number, unknown];
  };
  return [
    chat(ANNA, 'commentAndReply', 1, commentsFor(ANNA)),
    chat(DESIGNER, 'commentAndReply', 0, commentsFor(DESIGNER)),
    chat(DESIGNER, 'collectionAndLike', 0, marks),
    chat(DESIGNER, 'intentionUser', 1, intentions),
    chat(DESIGNER, 'serveGrabOrder', 1, grabs),
    chat(STAFF, 'intentionUser', 0, intentions.slice(1)),
    chat(STAFF, 'serveGrabOrder', 0, grabs),
    chat(AGENT, 'serveGrabOrder', 0, grabs),
  ];
}
