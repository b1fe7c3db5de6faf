import type { Mark } from '../../books/case_book';
import { HOUR } from '../../china_time';
import { now } from '../../clock';
import { type Case, homeCaseSeed } from './home_cases';

const ANNA = 1001;

/** A case that its author has withdrawn. Only the users who have collected it still see it. */
export const takenDownCase = (): Case => ({
  ...homeCaseSeed()[44]!,
  id: 7301,
  name: '墨绿色的岛台，是全家的早餐桌',
  published: false,
});

/** Anna has collected 27 cases from far down the feed, Ben none. */
export function markSeed(): Mark[] {
  const ids = Array.from({ length: 26 }, (_, index) => 7112 + index * 3);
  ids.splice(3, 0, takenDownCase().id);
  return ids.map((caseId, age) => ({
    kind: 'collection',
    userId: ANNA,
    caseId,
    time: now() - (age + 1) * 9 * HOUR,
  }));
}
