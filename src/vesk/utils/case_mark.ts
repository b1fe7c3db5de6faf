import { ask } from '@/vesk_base/api/ask';
import type { HttpData } from '@/wexa_http/http_data';

import { CollectionStatusApi, LikePostApi } from '../api/cases/case_apis';
import { CollectionPostApi } from '../api/cases/collection_post_api';
import { Global } from '../config/global';
import type { CollectionEntity } from '../entity/favorites/collection_entity';

/** What a user can do with a case, by the names of the server's fields. */
const APIS = { isLike: LikePostApi, isCollection: CollectionPostApi };
export type CaseMark = keyof typeof APIS;

const QUIET = { quiet: true };

/** Marks of which nobody knows whether they are set, for instance since the answer to their last change has been lost. */
const unsure = new Set<string>();

/** The last change of a mark that is on its way, from whichever page. */
const changes = new Map<string, Promise<unknown>>();

const keyOf = (mark: string, caseId: number | null) => `${Global.getUserId()} ${mark} ${caseId}`;

/** For cases that still show the marks of an earlier visit, or of somebody who was not signed in yet. */
export function doubtCaseMarks(cases: readonly { id: number | null }[]) {
  for (const { id } of cases) for (const mark of Object.keys(APIS)) unsure.add(keyOf(mark, id));
}

/** Asks what the signed-in user has done with a case. */
export async function readCaseMarks(caseId: number | null) {
  const reply = await ask(new CollectionStatusApi(), { id: String(caseId) }, QUIET);
  for (const mark of Object.keys(APIS)) {
    if (reply.result) unsure.delete(keyOf(mark, caseId));
    else unsure.add(keyOf(mark, caseId));
  }
  return reply;
}

/**
 * Likes or collects a case, or takes that back. Who has pressed in a list may press again in the case itself before the first
 * press has arrived there: such changes take turns.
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

  /** The server only toggles, so in doubt it is asked first how things stand: a second toggle would undo the first. */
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
