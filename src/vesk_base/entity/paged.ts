import { int, list, optional, type Type } from './record';

/** The fields of one page of a list. */
export const paged = <T>(row: () => Type<T>) => ({
  end: int,
  list: optional(list(row)),
  page: int,
  rows: int,
  start: int,
  totalPage: int,
  totalRows: int,
});
