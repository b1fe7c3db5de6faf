import { Emitter } from '@/platform/emitter';

import { fail } from './call';
import { now } from './clock';
import { commentSeed } from './seed/comments';
import { type Case, homeCaseSeed } from './seed/home_cases';
import type { Store } from './store';
import type { World } from './world';

export interface Comment {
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

export type MarkKind = 'like' | 'collection';

/** Somebody likes a case, or has collected it. */
export interface Mark {
  kind: MarkKind;
  userId: number;
  caseId: number;
  time: number;
}

const COUNTERS = { like: 'likeCount', collection: 'collectionCount' } as const;
const books = new WeakMap<Store, CaseBook>();

/** The cases of all three kinds, and what people have done with them. Every number about a case comes from here. */
export class CaseBook {
  readonly cases: Case[];
  /** The latest first. */
  readonly marks: Mark[];
  /** The oldest first. */
  readonly comments: Comment[];

  /** Tells of each mark that is set, and of none that is taken back. */
  readonly marked = new Emitter<Mark>();
  readonly commented = new Emitter<Comment>();

  private constructor(private readonly world: World) {
    this.cases = world.store.open('cases', homeCaseSeed);
    this.marks = world.store.open<Mark[]>('case_marks', () => []);
    this.comments = world.store.open('comments', commentSeed);
  }

  /** All subjects of a world share one. */
  static of(world: World): CaseBook {
    if (!books.has(world.store)) books.set(world.store, new CaseBook(world));
    return books.get(world.store)!;
  }

  find(id: number): Case {
    return this.cases.find(it => it.id === id) ?? fail(404, '该案例已下架');
  }

  /** A user of the app, or the author of a case. */
  person(id: number): { name: string | null; avatar: string | null } {
    const work = this.cases.find(it => it.braskId === id);
    const account = this.world.accounts.all.find(it => it.id === id);
    return {
      name: work?.authorNickname ?? account?.name ?? null,
      avatar: work?.authorAvatar ?? account?.avatar ?? null,
    };
  }

  counters({ id, viewCount = 0, collectionCount, likeCount }: Case) {
    const commentCount = this.comments.filter(it => it.caseId === id).length;
    return { viewCount, collectionCount, likeCount, commentCount };
  }

  states(caseId: number, user: { id: number } | null) {
    const has = (kind: MarkKind) => !!user && this.placeOf(kind, user.id, caseId) >= 0;
    return { isLike: has('like'), isCollection: has('collection') };
  }

  /** A case as the lists show it to this user. */
  card(it: Case, user: { id: number } | null) {
    return { ...it, ...this.counters(it), ...this.states(it.id, user) };
  }

  /** The latest first. */
  markedBy(userId: number, kind: MarkKind): Case[] {
    return this.marks.filter(it => it.userId === userId && it.kind === kind).map(it => this.find(it.caseId));
  }

  toggle(kind: MarkKind, userId: number, it: Case) {
    const place = this.placeOf(kind, userId, it.id);
    it[COUNTERS[kind]] += place < 0 ? 1 : -1;
    if (place >= 0) return void this.marks.splice(place, 1);
    const mark = { kind, userId, caseId: it.id, time: now() };
    this.marks.unshift(mark);
    this.marked.emit(mark);
  }

  comment(userId: number, it: Case, content: string, answerTo: number | null) {
    const answered = this.comments.find(other => other.id === answerTo);
    if (answerTo !== null && answered?.caseId !== it.id) fail(404, '评论已删除');
    const id = (this.comments.at(-1)?.id ?? 0) + 1;
    const parentId = answered ? (answered.parentId ?? answered.id) : null;
    const comment = { id, caseId: it.id, parentId, answerTo, userId, content, createTime: now() };
    this.comments.push(comment);
    this.commented.emit(comment);
  }

  /** The replies below it go with it. */
  deleteComment({ id }: Comment) {
    const rest = this.comments.filter(it => it.id !== id && it.parentId !== id);
    this.comments.splice(0, this.comments.length, ...rest);
  }

  private placeOf(kind: MarkKind, userId: number, caseId: number) {
    return this.marks.findIndex(it => it.kind === kind && it.userId === userId && it.caseId === caseId);
  }
}
