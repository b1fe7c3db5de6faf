/*
 * Writes pushes, pops and replacements to the log as they happen, and on request the names of all
 * open routes at a fixed interval. It keeps no list of its own but reads the stack each time.
 */
import { LogUtil } from '@/platform/log_util';

import type { AppRoute } from './app_route';
import type { RouteChange, RouteStack } from './route_stack';

const TAG = 'VeskNavigatorObserver';
const LOG_INTERVAL = 10_000;

/**
 * There is no entry for `remove`, so `logChange` must return before it looks one up.
 */
const LABELS = {
  push: ['didPush: route:', 'previousRoute:'],
  pop: ['didPop: route:', 'previousRoute:'],
  replace: ['didReplace: newRoute:', 'oldRoute:'],
} as const;

/** Logs each change of the route stack in debug builds. */
export class VeskNavigatorObserver {
  private timer?: ReturnType<typeof setInterval>;

  constructor(private readonly stack: RouteStack) {
    stack.changes.listen(change => this.logChange(change));
  }

  get routes(): readonly AppRoute[] {
    return this.stack.routes;
  }

  get routeSettings() {
    return this.routes.map(it => it.settings);
  }

  log() {
    const names = this.routeSettings.map(it => it.name).join(', ');
    LogUtil.v(`[${names}]`, { tag: TAG });
  }

  startLog() {
    if (!LogUtil.debuggable) return;
    // A second call replaces the running timer instead of adding another one.
    clearInterval(this.timer);
    this.timer = setInterval(() => this.log(), LOG_INTERVAL);
  }

  private logChange({ type, route, previous }: RouteChange) {
    if (type === 'remove') return;
    const [first, second] = LABELS[type];
    // After a pop, `previous` is the new top route. Without one, the log shows "null".
    const other = previous?.settings.name ?? null;
    LogUtil.v(`${first}"${route.settings.name}"${' '.repeat(7)}${second}"${other}"`, { tag: TAG });
  }
}
