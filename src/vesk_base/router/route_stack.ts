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

export interface RouteChange {
  type: 'push' | 'pop' | 'replace' | 'remove';
  route: AppRoute;
  previous?: AppRoute;
}

interface Subscription {
  route: AppRoute;
  page: RouteAware;
  /** What the page was last told. */
  isCovered: boolean;
}

/** So many pages above one make it a far one. */
const FAR = 3;

/**
 * The open routes, oldest first. It is the one truth about them: the view above it only draws the list, and
 * whoever opens or closes something comes through here.
 */
export class RouteStack extends ChangeNotifier {
  routes: readonly AppRoute[] = [];
  /** A route that is drawn beneath all others before it opens. Nothing in it starts until then. */
  ahead: AppRoute | null = null;
  readonly changes = new Emitter<RouteChange>();

  private subscriptions: readonly Subscription[] = [];

  get top(): AppRoute | undefined {
    return this.routes.at(-1);
  }

  /** The uppermost of those that hide what lies below them. */
  get page(): AppRoute | undefined {
    return this.routes.findLast(it => !it.seeThrough);
  }

  /** What the user does, and comes back to after a call or a message of the app itself. */
  get belowCalls() {
    return this.routes.filter(it => !it.outlastsPages);
  }

  isOpen(route: AppRoute) {
    return this.routes.includes(route);
  }

  /** A page hears of a route from now on; it is told at once that it shows, and whether it is covered already. */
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
   * Opens a route on top. A page that comes late, as when its server was slow, covers no call and no dialog of the
   * app itself: it waits beneath them. So does such a dialog beneath a call, which nobody could answer or end otherwise.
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
   * Puts a route in the place of another, whose dialogs and sheets go with it. Pages above stay where they are.
   * When the other is gone already, the route opens on top.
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
   * Closes a route wherever it lies, and with a page its dialogs and sheets. A route that is no longer open is left
   * alone, and so is the last page: without it the app would be blank.
   */
  remove(route: AppRoute, result?: unknown) {
    if (!this.isOpen(route)) return;
    const gone = this.withPopups(route);
    if (this.routes.some(it => !it.seeThrough && !gone.includes(it))) this.removeAll(gone.reverse(), result);
  }

  /** Closes the routes above the uppermost one that `accepts`; without one, all but the last. */
  popUntil(accepts: (route: AppRoute) => boolean) {
    const index = Math.max(this.routes.findLastIndex(accepts), 0);
    // What lies on a call belongs to it.
    const call = this.routes.findIndex(it => it.outlastsPages && it.kind === 'page');
    const gone = this.routes.slice(index + 1, call < 0 ? undefined : call).filter(it => !it.outlastsPages);
    if (gone.length) this.removeAll(gone.reverse());
  }

  /** A page and all that belongs to it. Whatever shows the page beneath it stands for itself. */
  private withPopups(route: AppRoute) {
    if (route.seeThrough) return [route];
    const above = this.routes.slice(this.routes.indexOf(route) + 1);
    const nextPage = above.findIndex(it => it.kind === 'page' && !it.seeThrough);
    const popups = nextPage < 0 ? above : above.slice(0, nextPage);
    return [route, ...popups.filter(it => !it.outlastsPages)];
  }

  /** Closes them in this order; the result is the last one's. */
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

  /** Tells the pages for which it has changed. They may open and close routes in turn. */
  private tellCovered() {
    for (const it of this.subscriptions) {
      const isCovered = this.isCovered(it.route);
      if (isCovered === it.isCovered || !this.isOpen(it.route)) continue;
      it.isCovered = isCovered;
      if (isCovered) it.page.didPushNext();
      else it.page.didPopNext();
    }
  }

  /** Whether nothing of an open route can be seen any more. */
  isHidden(route: AppRoute) {
    return this.isOpen(route) && this.routes.indexOf(route) < this.routes.indexOf(this.page!);
  }

  /** Whether it takes some steps back to get there. All that is open is left for the first page at one stroke, and for a call. */
  isFar(route: AppRoute) {
    const index = this.routes.indexOf(route);
    if (index <= 0 || route.outlastsPages) return false;
    return this.routes.slice(index + 1).filter(it => !it.seeThrough).length >= FAR;
  }

  /** Whether a page lies somewhere above. */
  isCovered(route: AppRoute) {
    return this.routes.indexOf(route) < this.routes.findLastIndex(it => it.kind === 'page');
  }
}
