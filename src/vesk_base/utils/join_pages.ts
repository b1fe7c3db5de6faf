const ownId = (row: unknown): unknown => (row as { id?: unknown }).id;

/**
 * A list with its next page. What was published meanwhile has pushed others on to that page, where they come again; two
 * rows of one id would leave a hole on the screen. Rows without an id all stay.
 */
export function joinPages<T>(list: readonly T[], page: readonly T[], idOf: (row: T) => unknown = ownId): T[] {
  const known = new Set(list.map(idOf));
  return [...list, ...page.filter(it => !known.has(idOf(it) ?? it))];
}
