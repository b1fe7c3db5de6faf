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
  /** Takes the place of this route, wherever it lies; true stands for the top one beneath a call. */
  replace?: boolean | AppRoute;
  clearStack?: boolean;
  /** Go back to an open page that meets it instead of opening another. */
  popCondition?: PopCondition;
  transition?: RouteTransition;
  transitionDuration?: number;
}

type Untyped = PushOptions & { params?: unknown };

/** The options of a page with its argument, which can be left out only where the page does without. */
type OpenWith<N extends RouteName> =
  null extends RouteArg<N>
    ? [options?: PushOptions & { params?: RouteArg<N> }]
    : [options: PushOptions & { params: RouteArg<N> }];

const stack = VeskApplication.routeObserver;

/**
 * Opens and closes pages by name. Whoever closes something names its own route (`this.close()` in a page, the
 * `close` given to a dialog); `goBack` is for the user's own step back.
 */
export class NavigatorUtils {
  /** Completes with what the page was closed with; null for nothing, true when an open page was gone back to. */
  static push<N extends RouteName>(path: N, ...[options]: OpenWith<N>) {
    return NavigatorUtils.pushByName(path, options) as Promise<RouteResult<N> | null>;
  }

  /** For names that come from servers and web pages. One that the table lacks leads to the page that says so. */
  static pushByName(path: string, options: Untyped = {}): Promise<unknown> {
    NavigatorUtils.unfocus();
    const { popCondition } = options;
    if (popCondition && NavigatorUtils.match(path, popCondition)) {
      stack.popUntil(NavigatorUtils.withName(path, popCondition));
      return Promise.resolve(true);
    }
    return NavigatorUtils.open(path, options).closed;
  }

  /** Opens a page and hands on what it is closed with, if anything. */
  static pushResult<N extends RouteName>(
    path: N,
    onResult: (result: RouteResult<N>) => void,
    ...options: OpenWith<N>
  ) {
    NavigatorUtils.push(path, ...options)
      .then(result => result !== null && onResult(result))
      .catch(error => LogUtil.e(error));
  }

  /** Draws a page out of sight, so that it stands at once when `push` clears the stack for it. */
  static drawAhead(path: RouteName, options: Pick<PushOptions, 'transition'> = {}) {
    stack.setAhead(makeRoute(path, options));
  }

  /** Opens a view that is no page of the route table: an overlay, a dialog, a sheet. */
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

  /** Closes this very route, wherever it lies; nothing happens when it is gone already. */
  static removeRoute(route: AppRoute, result?: unknown) {
    // Somebody may be typing in a page above.
    if (route === stack.top) NavigatorUtils.unfocus();
    stack.remove(route, result);
  }

  /**
   * The user wants to go back: from `route` when given, which then must be on top. The guards of the route may
   * refuse. From the last route the way back leads out of the app.
   */
  static async maybePop(route = stack.top): Promise<void> {
    if (!route || route !== stack.top || overlay.handleBack()) return;
    NavigatorUtils.unfocus();
    // The answer may take its time; by then the route can be gone or covered.
    if (route.isGuarded && !((await route.mayClose()) && route === stack.top)) return;
    if (stack.routes.length === 1) appLife.exit();
    else stack.remove(route);
  }

  /** Closes the pages above the named one. When it is not open, the first page stays. */
  static popUntil(path: RouteName, { popCondition }: { popCondition?: PopCondition } = {}) {
    NavigatorUtils.unfocus();
    stack.popUntil(NavigatorUtils.withName(path, popCondition));
  }

  /** The query string counts on neither side. */
  static withName(path: string, popCondition?: PopCondition) {
    return ({ settings }: AppRoute) =>
      withoutQuery(settings.name) === withoutQuery(path) && (popCondition?.(settings) ?? true);
  }

  /** Whether such a page is open; unlike `popUntil` it compares the query string too. */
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
