import type { ReactNode } from 'react';

import type { RouteSettings } from './app_route';

/** Builds the page of a route from what it was opened with. */
export type RouteBuilder = (settings: RouteSettings) => ReactNode;

/** One entry of a route table. */
export interface RouterDefine {
  path: string;
  handler: RouteBuilder;
}

/** The ways in which a page receives its argument. */
export const RouterHandler = {
  /** The page takes none. */
  standard:
    (page: () => ReactNode): RouteBuilder =>
    () =>
      page(),

  /** The page takes the argument object as it was given. */
  arguments:
    <A,>(page: (argument: A) => ReactNode): RouteBuilder =>
    settings =>
      page(settings.arguments as A),

  /** The page takes texts by name. */
  params:
    (page: (params: Record<string, string>) => ReactNode): RouteBuilder =>
    settings => {
      const params = Object.entries(settings.arguments ?? {});
      const wrong = params.find(([, value]) => typeof value !== 'string');
      if (wrong) throw new TypeError(`"${settings.name}" takes texts; "${wrong[0]}" is none`);
      return page(Object.fromEntries(params) as Record<string, string>);
    },
};

/** The app's route table. */
export class VeskRouter {
  private static readonly table = new Map<string, RouteBuilder>();

  static define(routes: readonly RouterDefine[]) {
    for (const { path, handler } of routes) VeskRouter.table.set(path, handler);
  }

  static find(path: string): RouteBuilder | undefined {
    return VeskRouter.table.get(withoutQuery(path));
  }
}

export const withoutQuery = (path: string) => path.split('?', 1)[0]!;
