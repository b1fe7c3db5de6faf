import type { ReactNode } from 'react';

import type { RouteSettings } from './app_route';

/**
 * The argument and result types of each page, by its name. Every area adds its own pages in its `routes.tsx`:
 *
 *     declare module '@/vesk_base/router/vesk_router' {
 *       interface Routes {
 *         '/addRoom': { arg: AddRoomArg; result: boolean };
 *       }
 *     }
 */
export interface Routes {
  '/': Plain;
}

/** A page without an argument and without a result. */
export type Plain = { arg: null };

export type RouteName = keyof Routes;
export type RouteArg<N extends RouteName> = Routes[N] extends { arg: infer A } ? A : null;
export type RouteResult<N extends RouteName> = Routes[N] extends { result: infer R } ? R : never;

/** Builds the page of a route from its name and argument. */
type RouteBuilder = (settings: RouteSettings) => ReactNode;

/** One entry of a route table. */
export interface RouterDefine {
  path: string;
  handler: RouteBuilder;
  example?: () => unknown;
}

interface Example<A> {
  /** Makes a real argument, so that tools can open the page. Release builds drop it; see `babel.config.js`. */
  example: () => A | Promise<A>;
}

/** Defines a page for the route table. Pages that require an argument need an example of it. */
export const route = <N extends RouteName>(
  path: N,
  page: (arg: RouteArg<N>) => ReactNode,
  ...[options]: null extends RouteArg<N> ? [Example<RouteArg<N>>?] : [Example<RouteArg<N>>]
): RouterDefine => ({
  path,
  handler: settings => page(settings.arguments as RouteArg<N>),
  example: options?.example,
});

/** The app's route table. */
export class VeskRouter {
  private static readonly table = new Map<string, RouterDefine>();

  static define(routes: readonly RouterDefine[]) {
    for (const it of routes) VeskRouter.table.set(it.path, it);
  }

  static get names(): string[] {
    return [...VeskRouter.table.keys()];
  }

  static find(path: string): RouteBuilder | undefined {
    return VeskRouter.table.get(withoutQuery(path))?.handler;
  }

  static async exampleOf(path: string): Promise<unknown> {
    return (await VeskRouter.table.get(withoutQuery(path))?.example?.()) ?? null;
  }
}

export const withoutQuery = (path: string) => path.split('?', 1)[0]!;
