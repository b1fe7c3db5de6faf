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

/** Marks of which nobody knows whether they are set: the answer to their last change or reading has been lost. */
const unsure = new Set<string>();

const keyOf = (mark: string, caseId: number | null) => `${Global.getUserId()} ${mark} ${caseId}`;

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
 * Likes or collects a case, or takes that back. The server only toggles, so where an answer has been lost it is asked first
 * how things stand: a second press would undo what the first has done.
 */
export async function setCaseMark(
  mark: CaseMark,
  target: CollectionEntity,
  isSet: boolean,
): Promise<HttpData<unknown>> {
  const key = keyOf(mark, target.relationId);
  if (unsure.has(key)) {
    const marks = await readCaseMarks(target.relationId);
    if (!marks.result || !!marks.result[mark] === isSet) return marks;
  }
  const reply = await ask(new APIS[mark](), target.toJson(), QUIET);
  if (!reply.success && !reply.isRefused) unsure.add(key);
  return reply;
}
