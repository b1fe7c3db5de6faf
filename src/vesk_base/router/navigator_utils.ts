import type { ReactNode } from 'react';

import { appLife } from '@/platform/app/app_life';
import { keyboard } from '@/platform/input/keyboard';
import { LogUtil } from '@/platform/log_util';
import { overlay } from '@/platform/view/overlay_host';

import { VeskApplication } from '../vesk_application';
import { AppRoute, type RouteOptions, type RouteSettings, type RouteTransition } from './app_route';
import { type RouteArg, type RouteName, type RouteResult, VeskRouter, withoutQuery } from './vesk_router';

/** Recognises one instance of a page by its name and argument. */
type PopCondition = (settings: RouteSettings) => boolean;

interface PushOptions extends Pick<RouteOptions, 'outlastsPages'> {
  /** Replaces this route, wherever it is in the stack. True replaces the top one, but never a call. */
  replace?: boolean | AppRoute;
  clearStack?: boolean;
  /** Returns to an open page that matches, instead of opening another one. */
  popCondition?: PopCondition;
  transition?: RouteTransition;
  transitionDuration?: number;
}

type Untyped = PushOptions & { params?: unknown };

/** The options for opening a page. `params` can be left out only if the page accepts null. */
type OpenWith<N extends RouteName> =
  null extends RouteArg<N>
    ? [options?: PushOptions & { params?: RouteArg<N> }]
    : [options: PushOptions & { params: RouteArg<N> }];

const stack = VeskApplication.routeObserver;

/**
 * Opens and closes pages by name. To close a page or dialog from code, use `this.close()` or the dialog's `close`:
 * `goBack` closes the top route, which may be an incoming call.
 */
export class NavigatorUtils {
  /** Resolves with the page's result when it closes: null without one, true if `popCondition` led to an open page. */
  static push<N extends RouteName>(path: N, ...[options]: OpenWith<N>) {
    return NavigatorUtils.pushByName(path, options) as Promise<RouteResult<N> | null>;
  }

  /** For route names from servers and web pages. An unknown name opens the "not found" page. */
  static pushByName(path: string, options: Untyped = {}): Promise<unknown> {
    NavigatorUtils.unfocus();
    const { popCondition } = options;
    if (popCondition && NavigatorUtils.match(path, popCondition)) {
      stack.popUntil(NavigatorUtils.withName(path, popCondition));
      return Promise.resolve(true);
    }
    return NavigatorUtils.open(path, options).closed;
  }

  /** Opens a page, and calls `onResult` if it closes with a result. */
  static pushResult<N extends RouteName>(
    path: N,
    onResult: (result: RouteResult<N>) => void,
    ...options: OpenWith<N>
  ) {
    NavigatorUtils.push(path, ...options)
      .then(result => result !== null && onResult(result))
      .catch(error => LogUtil.e(error));
  }

  /** Pre-renders a page out of sight, so that it appears at once when it is pushed with `clearStack`. */
  static drawAhead(path: RouteName, options: Pick<PushOptions, 'transition'> = {}) {
    stack.setAhead(makeRoute(path, options));
  }

  /** Opens a view that is not in the route table: an overlay, a dialog or a sheet. */
  static pushRoute(name: string, build: (route: AppRoute) => ReactNode, options: RouteOptions): AppRoute {
    NavigatorUtils.unfocus();
    const route: AppRoute = new AppRoute({ name, arguments: null }, () => build(route), options);
    stack.push(route);
    return route;
  }

  static goBack() {
    NavigatorUtils.goBackWithParams(null);
  }

  static goBackWithParams(result: unknown) {
    NavigatorUtils.unfocus();
    if (stack.top) stack.remove(stack.top, result);
  }

  /** Closes this route, wherever it is in the stack. Does nothing if it is closed already. */
  static removeRoute(route: AppRoute, result?: unknown) {
    // Keep the keyboard open if the user is typing on a page above.
    if (route === stack.top) NavigatorUtils.unfocus();
    stack.remove(route, result);
  }

  /**
   * Goes back for the user, if `route` is on top and its guards allow it. Going back from the last route exits the app.
   */
  static async maybePop(route = stack.top): Promise<void> {
    if (!route || route !== stack.top || overlay.handleBack()) return;
    NavigatorUtils.unfocus();
    // A guard may wait for the user's answer; meanwhile the route can be closed or covered.
    if (route.isGuarded && !((await route.mayClose()) && route === stack.top)) return;
    if (stack.routes.length === 1) appLife.exit();
    else stack.remove(route);
  }

  /** Closes the pages above the named one. If that one is not open, only the first page stays. */
  static popUntil(path: RouteName, { popCondition }: { popCondition?: PopCondition } = {}) {
    NavigatorUtils.unfocus();
    stack.popUntil(NavigatorUtils.withName(path, popCondition));
  }

  /** Compares names without their query strings. */
  static withName(path: string, popCondition?: PopCondition) {
    return ({ settings }: AppRoute) =>
      withoutQuery(settings.name) === withoutQuery(path) && (popCondition?.(settings) ?? true);
  }

  /**
   * Whether the page `path` is open and matches `popCondition`. Unlike `popUntil`, it compares the query string too.
   */
  static match(path: string, popCondition: PopCondition): boolean {
    return stack.routes.some(({ settings }) => settings.name === path && popCondition(settings));
  }

  static unfocus() {
    keyboard.dismiss();
  }

  private static open(path: string, options: Untyped): AppRoute {
    const { replace, clearStack } = options;
    const route = clearStack && stack.ahead?.settings.name === path ? stack.ahead : makeRoute(path, options);
    if (clearStack) stack.pushAndClear(route);
    else if (replace) stack.replace(replace === true ? stack.belowCalls.at(-1) : replace, route);
    else stack.push(route);
    return route;
  }
}

function makeRoute(path: string, { params = null, transition = 'inFromRight', ...options }: Untyped) {
  const settings = { name: path, arguments: params };
  const builder = VeskRouter.find(path);
  return new AppRoute(settings, builder && (() => builder(settings)), { ...options, transition });
}
