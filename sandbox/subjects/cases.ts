/*
 * Serves the designers' cases and lets a user collect them. Collecting changes two things that
 * have to stay in step: the user's list of ids, from which the case list derives `isCollection`,
 * and the counter kept on the case itself.
 */
import { fail } from '../call';
import { homeCaseSeed } from '../seed/home_cases';
import type { World } from '../world';

/** The cases of the designers, and who has collected them. */
export default function cases({ api, openApi, store }: World) {
  const all = store.open('cases', homeCaseSeed);
  /** The ids of the cases that each user has collected, the latest first. */
  const collections = store.open<Record<number, number[]>>('collections', () => ({}));
  // Without a user or a collection this is a new array that is not in the store, so a change has
  // to be assigned to `collections`.
  const of = (user: { id: number } | null) => (user && collections[user.id]) ?? [];

  openApi.get('case/v2/list', call => {
    const parentType = call.int('parentType', null);
    const braskId = call.int('braskId', null);
    const wanted = all.filter(
      it =>
        (parentType === null || it.parentType === parentType) && (braskId === null || it.braskId === braskId),
    );
    const { list, ...page } = call.paged(wanted);
    return { ...page, list: list.map(it => ({ ...it, isCollection: of(call.user).includes(it.id) })) };
  });

  const find = (id: number) => all.find(it => it.id === id) ?? fail(404, '该案例已下架');
  openApi.get('case/v2/queryById', call => {
    const it = find(call.int('id'));
    return { ...it, published: true, attachFiles: [{ id: 1, fileUrl: it.imageUrl }], roles: [] };
  });
  // Answers without the case's data: a missing case fails, any other succeeds.
  openApi.get('case/getPublish', call => void find(call.int('id')));

  api.post('collection', call => {
    const id = call.int('relationId');
    const wanted = find(id);
    const before = of(call.user);
    // The same request collects and releases. With [8, 5], id 5 leaves [8] and lowers the counter
    // by 1; id 9 gives [9, 8, 5] and raises it.
    const isCollected = before.includes(id);
    collections[call.user.id] = isCollected ? before.filter(it => it !== id) : [id, ...before];
    wanted.collectionCount = (wanted.collectionCount ?? 0) + (isCollected ? -1 : 1);
    return { authorId: wanted.braskId, bizType: 0, relationId: id, subBizType: wanted.parentType };
  });
}
