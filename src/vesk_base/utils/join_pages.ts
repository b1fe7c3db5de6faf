type IdOf<T> = (row: T) => unknown;

const ownId = (row: unknown): unknown => (row as { id?: unknown }).id;

/**
 * Appends the next page to a list, without duplicates: new entries on the server move known rows to the next page, and
 * two rows with one id would leave a gap in the list view. Rows without an id all stay.
 */
export function joinPages<T>(list: readonly T[], page: readonly T[], idOf: IdOf<T> = ownId): T[] {
  const known = new Set(list.map(idOf));
  return [...list, ...withoutDuplicates(page, idOf).filter(it => !known.has(idOf(it) ?? it))];
}

/** Drops duplicates that some servers send within a page. Rows with the same id but different content stay. */
export function withoutDuplicates<T>(page: readonly T[], idOf: IdOf<T> = ownId): T[] {
  const first = new Map<unknown, T>();
  return page.filter(it => {
    const id = idOf(it) ?? null;
    const same = first.get(id);
    if (id === null || same === undefined) return first.set(id, it);
    return JSON.stringify(same) !== JSON.stringify(it);
  });
}
