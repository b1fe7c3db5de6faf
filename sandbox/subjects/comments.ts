/*
 * Keeps the comments in one stored array and serves them in two levels, comments on a case and the
 * replies below them. Reading goes through `show`, which adds names and the first replies. Saving
 * and deleting change the same array and answer with the new count of the case. New ids are higher
 * than all present ones and are appended, so ids serve as the cursor for paging.
 */
import type { Json } from '@/vesk_base/entity/record';
import type { CommentEntity } from '@/vesk/entity/comments/comment_entity';

import { type Call, fail } from '../call';
import { now } from '../clock';
import type { World } from '../world';

interface Comment {
  id: number;
  caseId: number;
  /** The comment that it stands under; null for one on the case itself. */
  parentId: number | null;
  /** The one that it answers. */
  answerTo: number | null;
  userId: number;
  content: string;
  createTime: number;
}

/** Replies that come along with their comment. */
const FIRST_REPLIES = 2;
const PAGE = 10;

/** What people write below cases and videos. */
export default function comments({ api, openApi, accounts, store }: World) {
  const all = store.open<Comment[]>('comments', () => []);
  // A null or deleted id finds no comment, and then no account either, so callers get undefined
  // instead of a failure.
  const authorOf = (id: number | null) => {
    const comment = all.find(it => it.id === id);
    return accounts.all.find(it => it.id === comment?.userId);
  };
  const repliesTo = (id: number) => all.filter(it => it.parentId === id);
  const count = (caseId: number) => ({ commentCount: all.filter(it => it.caseId === caseId).length });

  // Calls itself for the replies. This ends after one level, because saving never puts a comment
  // under a reply.
  function show(it: Comment): Json<CommentEntity> {
    const author = authorOf(it.id);
    // The two are equal for a comment on the case (both null) and for a direct answer to the top
    // comment. Only an answer to another reply names its addressee.
    const answered = it.answerTo === it.parentId ? undefined : authorOf(it.answerTo);
    const replies = repliesTo(it.id);
    const { id, caseId, parentId, content, createTime } = it;
    return {
      id,
      caseId,
      parentId,
      content,
      createTime,
      author: false,
      avatar: author?.avatar ?? null,
      nickname: author?.name ?? null,
      braskId: it.userId,
      time: now() - createTime < 60_000 ? null : new Date(createTime).toISOString().slice(0, 10),
      toNickname: answered?.name ?? null,
      toBraskId: answered?.id ?? null,
      secondComments: replies.slice(0, FIRST_REPLIES).map(show),
      secondCount: Math.max(replies.length - FIRST_REPLIES, 0),
    };
  }

  openApi.get('caseComment/list', call => {
    // Zero stands for the first page; later pages pass the smallest id seen so far and get the
    // older comments.
    const lastId = call.int('lastId', 0);
    return all
      .filter(it => it.caseId === call.int('caseId') && it.parentId === null && (!lastId || it.id < lastId))
      .sort((a, b) => b.id - a.id)
      .slice(0, call.int('rows', PAGE))
      .map(show);
  });
  openApi.get('caseComment/secondList', call =>
    repliesTo(call.int('parentId'))
      .filter(it => it.id > call.int('lastId', 0))
      .slice(0, PAGE)
      .map(show),
  );

  api.post('caseComment/save', call => {
    const caseId = call.int('caseId');
    const answerTo = call.int('id', null);
    const content = call.text('content').trim() || fail(400, '评论内容不能为空');
    const answered = all.find(it => it.id === answerTo);
    // Covers two cases at once: an id that is not found, and a comment that belongs to another
    // case.
    if (answerTo !== null && answered?.caseId !== caseId) fail(404, '评论已删除');
    // The leading 0 makes the first id 1, since the maximum of nothing would be -Infinity.
    const id = Math.max(0, ...all.map(it => it.id)) + 1;
    // Flattens the thread: an answer to reply 7 below comment 3 gets parentId 3 and answerTo 7.
    const parentId = answered ? (answered.parentId ?? answered.id) : null;
    all.push({ id, caseId, parentId, answerTo, userId: call.user.id, content, createTime: now() });
    return count(caseId);
  });

  api.delete('caseComment/deleteById/:id', (call: Call) => {
    const id = call.int('id');
    const comment = all.find(it => it.id === id && it.userId === call.user.id) ?? fail(404, '评论不存在');
    const rest = all.filter(it => it.id !== id && it.parentId !== id);
    // Refills the array in place, because the functions above all hold this same array.
    all.splice(0, all.length, ...rest);
    return count(comment.caseId);
  });
}
