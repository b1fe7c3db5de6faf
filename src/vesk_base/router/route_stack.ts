import { ChangeNotifier, Emitter } from '@/platform/emitter';

import type { AppRoute } from './app_route';

/** Callbacks that tell a page about its own route. */
export interface RouteAware {
  didPush(): void;
  /** Another page covers this one. */
  didPushNext(): void;
  /** No other page covers this one any more. */
  didPopNext(): void;
  didPop(): void;
}

export interface RouteChange {
  type: 'push' | 'pop' | 'replace' | 'remove';
  route: AppRoute;
  previous?: AppRoute;
}

interface Subscription {
  route: AppRoute;
  page: RouteAware;
  /** Whether the page was last told that it is covered. */
  isCovered: boolean;
}

/** The minimum number of pages above a deep page, see `isDeep`. */
const FAR = 3;

/**
 * The open routes, oldest first. This is the single source of truth: every route opens and closes here, and React
 * Navigation only draws the list.
 */
export class RouteStack extends ChangeNotifier {
  routes: readonly AppRoute[] = [];
  /** A route that is pre-rendered beneath all others. None of its views and view models starts before it opens. */
  ahead: AppRoute | null = null;
  readonly changes = new Emitter<RouteChange>();

  private subscriptions: readonly Subscription[] = [];

  get top(): AppRoute | undefined {
    return this.routes.at(-1);
  }

  /** The topmost route that hides all routes below it. */
  get page(): AppRoute | undefined {
    return this.routes.findLast(it => !it.seeThrough);
  }

  /** The routes without calls and app-wide dialogs: where the user continues after these. */
  get belowCalls() {
    return this.routes.filter(it => !it.outlastsPages);
  }

  isOpen(route: AppRoute) {
    return this.routes.includes(route);
  }

  /**
   * Tells `page` whenever its route closes or is covered or uncovered. Calls `didPush` at once, and also `didPushNext`
   * if the route is covered already.
   */
  subscribe(route: AppRoute, page: RouteAware) {
    this.subscriptions = [...this.subscriptions, { route, page, isCovered: false }];
    page.didPush();
    this.tellCovered();
  }

  unsubscribe(page: RouteAware) {
    this.subscriptions = this.subscriptions.filter(it => it.page !== page);
  }

  setAhead(route: AppRoute | null) {
    this.ahead = route;
    this.notifyListeners();
  }

  /**
   * Opens a route on top, with two exceptions. A page opens beneath calls and app-wide dialogs: after a slow reply of
   * the server, it may come later than these. An app-wide dialog opens beneath calls, or the user could neither answer
   * nor end the call.
   */
  push(route: AppRoute) {
    const previous = this.top;
    const isAppDialog = route.outlastsPages && route.kind === 'popup';
    const isPlainPage = !route.outlastsPages && route.kind === 'page';
    const mustShow = (it: AppRoute) =>
      it.outlastsPages && (isPlainPage || (isAppDialog && it.kind === 'page'));
    const first = this.routes.findIndex(mustShow);
    const place = first < 0 ? this.routes.length : first;
    const routes = [...this.routes.slice(0, place), route, ...this.routes.slice(place)];
    this.change(routes, () => this.changes.emit({ type: 'push', route, previous }));
  }

  /**
   * Replaces a route and closes its dialogs and sheets. Pages above it stay. If `previous` is closed already, the new
   * route opens on top.
   */
  replace(previous: AppRoute | undefined, route: AppRoute) {
    if (!previous || !this.isOpen(previous)) return this.push(route);
    const gone = this.withPopups(previous);
    const routes = this.routes.map(it => (it === previous ? route : it)).filter(it => !gone.includes(it));
    this.change(routes, () => {
      for (const it of gone.slice(1).reverse()) this.changes.emit({ type: 'remove', route: it });
      this.changes.emit({ type: 'replace', route, previous });
    });
    for (const it of gone) it.finish(null);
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
   * Closes a route anywhere in the stack, and a page's dialogs and sheets with it. Does nothing if it is closed
   * already, or if it is the last page, without which the app would be blank.
   */
  remove(route: AppRoute, result?: unknown) {
    if (!this.isOpen(route)) return;
    const gone = this.withPopups(route);
    if (this.routes.some(it => !it.seeThrough && !gone.includes(it))) this.removeAll(gone.reverse(), result);
  }

  /** Closes the routes above the topmost one that `accepts` returns true for, or all but the first if there is none. */
  popUntil(accepts: (route: AppRoute) => boolean) {
    const index = Math.max(this.routes.findLastIndex(accepts), 0);
    // Routes above a call belong to the call and stay.
    const call = this.routes.findIndex(it => it.outlastsPages && it.kind === 'page');
    const gone = this.routes.slice(index + 1, call < 0 ? undefined : call).filter(it => !it.outlastsPages);
    if (gone.length) this.removeAll(gone.reverse());
  }

  /** Returns a page with its dialogs and sheets, which lie between it and the next page. Other routes have none. */
  private withPopups(route: AppRoute) {
    if (route.seeThrough) return [route];
    const above = this.routes.slice(this.routes.indexOf(route) + 1);
    const nextPage = above.findIndex(it => it.kind === 'page' && !it.seeThrough);
    const popups = nextPage < 0 ? above : above.slice(0, nextPage);
    return [route, ...popups.filter(it => !it.outlastsPages)];
  }

  /** Closes routes in this order. `result` is for the last one. */
  private removeAll(gone: readonly AppRoute[], result?: unknown) {
    const type = gone[0] === this.top ? 'pop' : 'remove';
    this.change(
      this.routes.filter(it => !gone.includes(it)),
      () => {
        for (const route of gone) {
          this.changes.emit({ type, route, previous: this.top });
          for (const it of this.subscriptions) if (it.route === route) it.page.didPop();
        }
      },
    );
    for (const route of gone) route.finish(route === gone.at(-1) ? result : null);
  }

  private change(routes: readonly AppRoute[], report: () => void) {
    this.routes = routes;
    if (this.ahead && this.isOpen(this.ahead)) this.ahead = null;
    this.notifyListeners();
    report();
    this.tellCovered();
  }

  /** Tells pages that they are covered or uncovered, if that has changed. These may open and close routes in turn. */
  private tellCovered() {
    for (const it of this.subscriptions) {
      const isCovered = this.isCovered(it.route);
      if (isCovered === it.isCovered || !this.isOpen(it.route)) continue;
      it.isCovered = isCovered;
      if (isCovered) it.page.didPushNext();
      else it.page.didPopNext();
    }
  }

  /** Whether an open route is completely hidden by a page above it. */
  isHidden(route: AppRoute) {
    return this.isOpen(route) && this.routes.indexOf(route) < this.routes.indexOf(this.page!);
  }

  /** Whether a page is deep enough in the stack to free memory. Never the first page or a call: users jump to them. */
  isDeep(route: AppRoute) {
    const index = this.routes.indexOf(route);
    if (index <= 0 || route.outlastsPages) return false;
    return this.routes.slice(index + 1).filter(it => !it.seeThrough).length >= FAR;
  }

  /** Whether there is a page above this route, even if it is see-through. */
  isCovered(route: AppRoute) {
    return this.routes.indexOf(route) < this.routes.findLastIndex(it => it.kind === 'page');
  }
}
