import { joinPages, withoutDoubles } from './join_pages';

test('a row that comes twice in one page stands there once', () => {
  const page = [{ id: 1 }, { id: 1 }, { id: 2, fen: 5 }, { id: 2, fen: -5 }, {}, {}];
  expect(withoutDoubles(page)).toEqual([{ id: 1 }, { id: 2, fen: 5 }, { id: 2, fen: -5 }, {}, {}]);
  expect(joinPages([{ id: 1 }], [{ id: 1 }, { id: 3 }, { id: 3 }])).toEqual([{ id: 1 }, { id: 3 }]);
});
