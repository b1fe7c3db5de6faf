import { Emitter } from '@/platform/emitter';

import { fail } from '../call';
import { now } from '../clock';
import { commentSeed } from '../seed/content/comments';
import { markSeed, takenDownCase } from '../seed/content/favorites';
import { type Case, homeCaseSeed } from '../seed/content/home_cases';
import type { Store } from '../store';
import type { World } from '../world';
import { People } from './people';

export interface Comment {
  id: number;
  caseId: number;
  /** The top-level comment that this reply is listed under; null for a comment on the case itself. */
  parentId: number | null;
  /** The comment that this one replies to. */
  answerTo: number | null;
  userId: number;
  content: string;
  createTime: number;
}

type MarkKind = 'like' | 'collection';

/** Records that a user has liked a case, or collected it, which adds it to the user's favourites. */
export interface Mark {
  kind: MarkKind;
  userId: number;
  caseId: number;
  time: number;
}

const COUNTERS = { like: 'likeCount', collection: 'collectionCount' } as const;
const books = new WeakMap<Store, CaseBook>();

/** The cases with their likes, collections and comments. All counters of a case come from here. */
export class CaseBook {
  readonly cases: Case[];
  /** Newest first. */
  readonly marks: Mark[];
  /** Oldest first. */
  readonly comments: Comment[];

  /** Fires when a user likes or collects a case, but not when the user undoes that. */
  readonly marked = new Emitter<Mark>();
  readonly commented = new Emitter<Comment>();

  private readonly people: People;

  private constructor(world: World) {
    this.people = new People(world);
    this.cases = world.store.open('cases', () => [...homeCaseSeed(), takenDownCase()]);
    this.marks = world.store.open('case_marks', markSeed);
    this.comments = world.store.open('comments', commentSeed);
  }

  /** The instance that all subjects of a sandbox share. */
  static of(world: World): CaseBook {
    if (!books.has(world.store)) books.set(world.store, new CaseBook(world));
    return books.get(world.store)!;
  }

  /** The cases that have not been taken down. */
  get published(): Case[] {
    return this.cases.filter(it => it.published);
  }

  find(id: number): Case {
    return this.cases.find(it => it.id === id && it.published) ?? fail(404, '该案例已下架');
  }

  /** Name and avatar of the author of a case or a comment. */
  person(id: number): { name: string | null; avatar: string | null } {
    const { name = null, avatar = null } = this.people.find(id) ?? {};
    return { name, avatar };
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
    const { name: authorNickname, avatar: authorAvatar } = this.person(it.braskId);
    return { ...it, authorNickname, authorAvatar, ...this.counters(it), ...this.states(it.id, user) };
  }

  /** The cases that the user has liked or collected, newest first, including those taken down since. */
  markedBy(userId: number, kind: MarkKind): Case[] {
    return this.marks
      .filter(it => it.userId === userId && it.kind === kind)
      .flatMap(({ caseId }) => this.cases.find(it => it.id === caseId) ?? []);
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

  /** Deletes a comment and all replies to it. */
  deleteComment({ id }: Comment) {
    const rest = this.comments.filter(it => it.id !== id && it.parentId !== id);
    this.comments.splice(0, this.comments.length, ...rest);
  }

  private placeOf(kind: MarkKind, userId: number, caseId: number) {
    return this.marks.findIndex(it => it.kind === kind && it.userId === userId && it.caseId === caseId);
  }
}
