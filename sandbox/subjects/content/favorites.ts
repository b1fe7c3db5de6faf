/*
 * Lists the cases that a user has marked as collected and takes them out again, with the marks
 * held by `CaseBook`. Both routes start from `collected`, so a `parentType` narrows the removal
 * just as it narrows the list. A test route fills a collection with copies.
 */
import { CaseBook } from '../../books/case_book';
import { type Call, fail } from '../../call';
import type { World } from '../../world';

const FIRST_COPY = 20_001;

/** The cases that a user has collected. */
export default function favorites(world: World) {
  const { accounts, api, server } = world;
  const book = CaseBook.of(world);

  function collected(call: Call) {
    const parentType = call.int('parentType', null);
    return book
      .markedBy(call.user.id, 'collection')
      .filter(it => parentType === null || it.parentType === parentType);
  }

  api.get('case/collection/list', call => {
    const { list, ...place } = call.paged(collected(call));
    return { ...place, list: list.map(it => book.card(it, call.user)) };
  });

  api.post('case/collection/update', call => {
    const { collections } = call.body;
    // The array is required even when `isAll` is set, in which case its content does not matter.
    const ids: unknown[] = Array.isArray(collections) ? collections : fail(400, '参数错误: collections');
    const isAll = call.bool('isAll', false);
    // Walks only what is collected already, so ids of other cases are ignored and are not added by
    // the toggle.
    for (const it of collected(call))
      if (isAll || ids.includes(it.id)) book.toggle('collection', call.user.id, it);
  });

  /** Publishes `count` copies of cases and adds them to the collection of `user`, to measure long lists. */
  server.post<{ Body: { user: string; count: number } }>('/_test/favorites', async ({ body }) => {
    const user = accounts.named(body.user) ?? fail(404, `There is no account "${body.user}"`);
    const originals = book.published;
    // Continues after the highest id in use: if 20001 to 20003 are taken by a first run, the next
    // begins at 20004.
    const first = Math.max(FIRST_COPY, ...book.cases.map(it => it.id + 1));
    for (let index = 0; index < body.count; index++) {
      const id = first + index;
      // The remainder goes round the originals again: with 10 of them, copy 12 is made from
      // original 2.
      book.cases.push({ ...originals[index % originals.length]!, id });
      book.marks.push({ kind: 'collection', userId: user.id, caseId: id, time: 0 });
    }
    return {};
  });
}
