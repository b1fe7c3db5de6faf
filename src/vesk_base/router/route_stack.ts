import { ChangeNotifier, Emitter } from '@/platform/emitter';

import type { AppRoute } from './app_route';

/** What a page hears of its own route. */
export interface RouteAware {
  didPush(): void;
  /** Another page covers this one. */
  didPushNext(): void;
  /** This page shows again. */
  didPopNext(): void;
  didPop(): void;
}

export type RouteChange =
  | { type: 'push'; route: AppRoute; previous?: AppRoute }
  | { type: 'pop'; route: AppRoute; previous?: AppRoute }
  | { type: 'replace'; route: AppRoute; previous?: AppRoute }
  | { type: 'remove'; route: AppRoute; previous?: AppRoute };

/**
 * The open routes, oldest first. It is the one truth about them: the view above it only draws the list, and
 * whoever opens or closes something comes through here.
 */
export class RouteStack extends ChangeNotifier {
  routes: readonly AppRoute[] = [];
  readonly changes = new Emitter<RouteChange>();

  private readonly aware = new Map<AppRoute, Set<RouteAware>>();

  get top(): AppRoute | undefined {
    return this.routes.at(-1);
  }

  isOpen(route: AppRoute) {
    return this.routes.includes(route);
  }

  /** A page hears of a route from now on; it is told at once that it shows. */
  subscribe(route: AppRoute, page: RouteAware) {
    const pages = this.aware.get(route) ?? new Set();
    this.aware.set(route, pages.add(page));
    page.didPush();
  }

  unsubscribe(route: AppRoute, page: RouteAware) {
    const pages = this.aware.get(route);
    pages?.delete(page);
    if (!pages?.size) this.aware.delete(route);
  }

  push(route: AppRoute) {
    const previous = this.top;
    this.change([...this.routes, route], () => this.changes.emit({ type: 'push', route, previous }));
  }

  /** Puts a route in the place of the top one. */
  replaceTop(route: AppRoute) {
    const previous = this.top;
    this.change([...this.routes.slice(0, -1), route], () =>
      this.changes.emit({ type: 'replace', route, previous }),
    );
    previous?.finish(null);
  }

  /** Opens a route and closes all others. */
  pushAndClear(route: AppRoute) {
    const gone = this.routes;
    const previous = this.top;
    this.change([route], () => {
      this.changes.emit({ type: 'push', route, previous });
      for (const it of [...gone].reverse()) this.changes.emit({ type: 'remove', route: it });
    });
    for (const it of gone) it.finish(null);
  }

  /**
   * Closes a route wherever it lies. A route that is no longer open is left alone, and so is the last one:
   * without it the app would be blank.
   */
  remove(route: AppRoute, result?: unknown) {
    if (!this.isOpen(route) || this.routes.length === 1) return;
    this.removeAll([route], result);
  }

  /** Closes the routes above the uppermost one that `accepts`; without one, all but the last. */
  popUntil(accepts: (route: AppRoute) => boolean) {
    const index = Math.max(this.routes.findLastIndex(accepts), 0);
    const gone = this.routes.slice(index + 1);
    if (gone.length) this.removeAll(gone.reverse());
  }

  private removeAll(gone: readonly AppRoute[], result?: unknown) {
    const isTop = gone[0] === this.top;
    this.change(
      this.routes.filter(it => !gone.includes(it)),
      () => {
        for (const route of gone) {
          this.changes.emit({ type: isTop ? 'pop' : 'remove', route, previous: this.top });
          for (const page of [...(this.aware.get(route) ?? [])]) page.didPop();
        }
      },
    );
    for (const route of gone) route.finish(result);
  }

  private change(routes: readonly AppRoute[], report: () => void) {
    const before = coveredRoutes(this.routes);
    this.routes = routes;
    const after = coveredRoutes(routes);
    this.notifyListeners();
    report();
    for (const [route, pages] of [...this.aware]) {
      if (!this.isOpen(route) || before.has(route) === after.has(route)) continue;
      for (const page of [...pages])
        if (after.has(route)) page.didPushNext();
        else page.didPopNext();
    }
  }
}

/** The routes with a page somewhere above them. */
function coveredRoutes(routes: readonly AppRoute[]): Set<AppRoute> {
  return new Set(
    routes.slice(
      0,
      Math.max(
        routes.findLastIndex(it => it.kind === 'page'),
        0,
      ),
    ),
  );
}
