/*
 * Checks how `Call` finds, converts and refuses parameters and cuts lists into pages, using bare
 * request objects without a server.
 */
import type { FastifyRequest } from 'fastify';

import { Call } from './call';

/**
 * Path and query default to empty objects because `Call` indexes them directly; a missing body it
 * handles itself.
 */
const call = (request: object) => new Call(null, { params: {}, query: {}, ...request } as FastifyRequest);

test('reads a parameter from the path, the query or the body, and takes the first of several values', () => {
  const it = call({
    params: { id: '12' },
    query: { id: '13', page: ['2', '3'] },
    body: { name: '安娜', top: true },
  });
  expect([it.int('id'), it.int('page'), it.text('name'), it.bool('top')]).toEqual([12, 2, '安娜', true]);
  expect([it.int('none', null), it.text('none', ''), it.bool('none', false)]).toEqual([null, '', false]);
});

// The empty string needs its own check, as `Number('')` is 0. Undefined and null count as absent,
// and are refused because no default is given.
test.each(['', 'a', '1.5', undefined, null])('refuses %p as an integer parameter', value => {
  expect(() => call({ body: { id: value } }).int('id')).toThrow('参数错误: id');
});

test('returns the requested page of a list, with the total numbers of rows and pages', () => {
  // Page 2 with 3 rows starts at index 3, and only two of the five items are left, so `end` is 5.
  const all = [1, 2, 3, 4, 5];
  expect(call({ query: { page: '2', rows: '3' } }).paged(all)).toEqual({
    start: 3,
    end: 5,
    page: 2,
    rows: 3,
    totalPage: 2,
    totalRows: 5,
    list: [4, 5],
  });
  expect(call({}).paged(all).list).toEqual(all);
});
