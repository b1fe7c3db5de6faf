/*
 * Lists, adds and deletes comments on cases, all of which live in the `CaseBook`. Reading filters
 * the book's array and dresses each entry in `show`; writing goes through the book's own methods,
 * which decide where a reply is placed and what a deletion removes. Each write answers with the
 * comment count of its case.
 */
import type { CommentEntity } from '@/vesk/entity/comments/comment_entity';
import type { Json } from '@/vesk_base/entity/record';

import { CaseBook, type Comment } from '../../books/case_book';
import { fail } from '../../call';
import { now } from '../../clock';
import type { World } from '../../world';

/** The number of replies that are returned together with their comment. */
const FIRST_REPLIES = 2;
const PAGE = 10;
const LONGEST = 500;

/** The comments on cases and videos. */
export default function comments(world: World) {
  const { api, openApi } = world;
  const book = CaseBook.of(world);
  const all = book.comments;
  const repliesTo = (id: number) => all.filter(it => it.parentId === id);
  // Takes the number from the book's counters, so it agrees with the one that the case routes
  // return.
  const count = (caseId: number) => ({ commentCount: book.counters(book.find(caseId)).commentCount });

  // `answerTo` and `userId` are taken out of the spread, so they go out only as the derived fields
  // below.
  function show({ answerTo, userId, ...it }: Comment): Json<CommentEntity> {
    const writer = book.person(userId);
    // Nobody is named when the reply answers its parent directly, or when the answered comment is
    // gone.
    const answered = answerTo === it.parentId ? undefined : all.find(other => other.id === answerTo);
    const replies = repliesTo(it.id);
    return {
      ...it,
      author: userId === book.find(it.caseId).braskId,
      avatar: writer.avatar,
      nickname: writer.name,
      braskId: userId,
      time: ago(it.createTime),
      toNickname: answered ? book.person(answered.userId).name : null,
      toBraskId: answered?.userId ?? null,
      secondComments: replies.slice(0, FIRST_REPLIES).map(show),
      secondCount: Math.max(replies.length - FIRST_REPLIES, 0),
    };
  }

  openApi.get('caseComment/list', call => {
    const { id: caseId } = book.find(call.int('caseId'));
    const lastId = call.int('lastId', 0);
    // The filter makes a new array, so reversing it leaves the stored order alone. Newest first
    // depends on the book keeping its comments in ascending order of id.
    return all
      .filter(it => it.caseId === caseId && it.parentId === null && (!lastId || it.id < lastId))
      .reverse()
      .slice(0, call.int('rows', PAGE))
      .map(show);
  });
  // Runs the other way than the main list: replies go from old to new, and `lastId` is the lower
  // bound.
  openApi.get('caseComment/secondList', call =>
    repliesTo(call.int('parentId'))
      .filter(it => it.id > call.int('lastId', 0))
      .slice(0, PAGE)
      .map(show),
  );

  api.post('caseComment/save', call => {
    const it = book.find(call.int('caseId'));
    const content = call.text('content').trim() || fail(400, '评论内容不能为空');
    // Measured after trimming, in UTF-16 units: exactly 500 passes, and many emoji count as two.
    if (content.length > LONGEST) fail(400, '评论不能超过500字');
    book.comment(call.user.id, it, content, call.int('id', null));
    return count(it.id);
  });

  api.delete('caseComment/deleteById/:id', call => {
    const id = call.int('id');
    // Somebody else's comment gives the same 404 as one that does not exist.
    const comment = all.find(it => it.id === id && it.userId === call.user.id) ?? fail(404, '评论不存在');
    book.deleteComment(comment);
    return count(comment.caseId);
  });
}

/** The age of a comment as a text; null within the first minute, for which the app has its own text. */
function ago(time: number) {
  // Rounds down at each step: 59 seconds give null, 90 minutes give one hour, 1439 minutes 23
  // hours, and 1440 minutes one day.
  const minutes = Math.floor((now() - time) / 60_000);
  if (minutes < 1) return null;
  if (minutes < 60) return `${minutes}分钟前`;
  return minutes < 24 * 60 ? `${Math.floor(minutes / 60)}小时前` : `${Math.floor(minutes / 24 / 60)}天前`;
}
