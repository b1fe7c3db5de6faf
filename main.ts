import { VeskRouter } from '@/vesk_base/router/vesk_router';

/** Everything behind the first page, in one chunk that loads while the first page stands. */
export function start() {
  VeskRouter.define([]);
}
