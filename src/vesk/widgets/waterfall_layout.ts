/**
 * Computes card positions from heights alone, by tracking where the next card of each column would
 * start.
 */
interface CardPlace {
  column: number;
  y: number;
  height: number;
}

/** Puts each card under the shortest column. */
export function placeCards(heights: number[], { columns, gap }: { columns: number; gap: number }) {
  const ends = Array<number>(columns).fill(0);
  const places = heights.map((height): CardPlace => {
    // On a tie, `indexOf` picks the leftmost column.
    const column = ends.indexOf(Math.min(...ends));
    const y = ends[column]!;
    ends[column] = y + height + gap;
    return { column, y, height };
  });
  // Drops the gap below the last card; without cards that would give -gap, hence the 0.
  return { places, height: Math.max(Math.max(...ends) - gap, 0) };
}
