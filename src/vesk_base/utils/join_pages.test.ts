/*
 * Checks that pages are joined without repeated rows, while rows that merely share an id survive.
 */
import { joinPages, withoutDuplicates } from './join_pages';

test('drops duplicate rows within and between the pages of a list, but keeps rows that differ or have no id', () => {
  // The rows with id 2 differ as JSON, so both stay.
  const page = [{ id: 1 }, { id: 1 }, { id: 2, fen: 5 }, { id: 2, fen: -5 }, {}, {}];
  expect(withoutDuplicates(page)).toEqual([{ id: 1 }, { id: 2, fen: 5 }, { id: 2, fen: -5 }, {}, {}]);
  expect(joinPages([{ id: 1 }], [{ id: 1 }, { id: 3 }, { id: 3 }])).toEqual([{ id: 1 }, { id: 3 }]);
});
