import { ask } from '@/vesk_base/api/ask';
import type { HttpData } from '@/wexa_http/http_data';

import { CollectionStatusApi, LikePostApi } from '../api/cases/case_apis';
import { CollectionPostApi } from '../api/cases/collection_post_api';
import { Global } from '../config/global';
import type { CollectionEntity } from '../entity/favorites/collection_entity';

/** The marks that a user can set, by the names of the server's fields. */
const APIS = { isLike: LikePostApi, isCollection: CollectionPostApi };
export type CaseMark = keyof typeof APIS;

const QUIET = { quiet: true };

/** Marks whose state on the server is uncertain, for instance because the reply to their last change got lost. */
const unsure = new Set<string>();

/** The request in progress for each mark, from any page. */
const changes = new Map<string, Promise<unknown>>();

const keyOf = (mark: string, caseId: number | null) => `${Global.getUserId()} ${mark} ${caseId}`;

/** For cases that were loaded earlier or before the login: the next change of their marks first loads the state. */
export function markAsUnsure(cases: readonly { id: number | null }[]) {
  for (const { id } of cases) for (const mark of Object.keys(APIS)) unsure.add(keyOf(mark, id));
}

/** Loads whether the signed-in user has liked or collected a case. */
export async function readCaseMarks(caseId: number | null) {
  const reply = await ask(new CollectionStatusApi(), { id: String(caseId) }, QUIET);
  for (const mark of Object.keys(APIS)) {
    if (reply.result) unsure.delete(keyOf(mark, caseId));
    else unsure.add(keyOf(mark, caseId));
  }
  return reply;
}

/**
 * Likes or collects a case, or undoes it. Changes of the same mark run one after the other, since the user may press in
 * a list and again on the case's page before the first request has finished.
 */
export function setCaseMark(
  mark: CaseMark,
  target: CollectionEntity,
  isSet: boolean,
): Promise<HttpData<unknown>> {
  const key = keyOf(mark, target.relationId);
  const last = changes.get(key);
  const change = last ? last.then(() => unsure.add(key)).then(toggle) : toggle();
  changes.set(key, change);
  return change.finally(() => changes.get(key) === change && changes.delete(key));

  /** The server only offers a toggle. In doubt, reads the state first: a second toggle would undo the first. */
  async function toggle() {
    if (unsure.has(key)) {
      const marks = await readCaseMarks(target.relationId);
      if (!marks.success || !!marks.result?.[mark] === isSet) return marks;
    }
    const reply = await ask(new APIS[mark](), target.toJson(), QUIET);
    if (!reply.success && !reply.isRefusedForGood) unsure.add(key);
    return reply;
  }
}
