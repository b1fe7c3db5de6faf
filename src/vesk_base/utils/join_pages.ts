type IdOf<T> = (row: T) => unknown;

const ownId = (row: unknown): unknown => (row as { id?: unknown }).id;

/**
 * A list with its next page. What was published meanwhile has pushed others on to that page, where they come again; two
 * rows of one id would leave a hole on the screen. Rows without an id all stay.
 */
export function joinPages<T>(list: readonly T[], page: readonly T[], idOf: IdOf<T> = ownId): T[] {
  const known = new Set(list.map(idOf));
  return [...list, ...withoutDoubles(page, idOf).filter(it => !known.has(idOf(it) ?? it))];
}

/** Some servers find a row twice and send it so. Rows of one id that say different things both stay. */
export function withoutDoubles<T>(page: readonly T[], idOf: IdOf<T> = ownId): T[] {
  const first = new Map<unknown, T>();
  return page.filter(it => {
    const id = idOf(it) ?? null;
    const same = first.get(id);
    if (id === null || same === undefined) return first.set(id, it);
    return JSON.stringify(same) !== JSON.stringify(it);
  });
}
