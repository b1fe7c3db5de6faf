import type { ReactNode } from 'react';

import { ChangeNotifier, type Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

export interface RouteSettings {
  /** The path that the route was opened with, query string included. */
  name: string;
  arguments: unknown;
}

/** How a route comes in and leaves. */
export type RouteTransition =
  | 'inFromRight'
  | 'inFromBottom'
  | 'fadeIn'
  | 'none'
  /** The route moves its parts by itself, with `useCardAnimation`. */
  | 'own';

/**
 * Pages cover what lies below them: sound and cameras stop there. Pop-ups (dialogs, sheets, menus) do not.
 */
type RouteKind = 'page' | 'popup';

/** Asked when the user wants to go back; answers whether the route may close. */
export type BackGuardCallback = () => boolean | Promise<boolean>;

export interface RouteOptions {
  kind?: RouteKind;
  /** What lies below stays visible. */
  seeThrough?: boolean;
  transition?: RouteTransition;
  /** Milliseconds. */
  transitionDuration?: number;
  /** It concerns the whole app, as a call does: it stays when pages beneath it go, and others open beneath it. */
  outlastsPages?: boolean;
}

let count = 0;

/** One open route with its live argument and its result. */
export class AppRoute extends ChangeNotifier {
  readonly key = `route-${++count}`;
  readonly kind: RouteKind;
  readonly seeThrough: boolean;
  readonly transition: RouteTransition;
  readonly transitionDuration: number;
  readonly outlastsPages: boolean;
  /** Completes with what the route was closed with, null for nothing. */
  readonly closed: Promise<unknown>;
  /** What it hands on when nobody names a result, as with the user's step back. */
  outcome: unknown = null;

  private readonly guards = new Set<{ ask: BackGuardCallback; depth: number; letsSwipe: boolean }>();
  private isAsking = false;
  private complete!: (result: unknown) => void;

  constructor(
    readonly settings: RouteSettings,
    /** Missing when the route table does not know the name. */
    readonly build: (() => ReactNode) | undefined,
    {
      kind = 'page',
      seeThrough = false,
      transition = 'none',
      transitionDuration = 250,
      outlastsPages = false,
    }: RouteOptions = {},
  ) {
    super();
    this.kind = kind;
    this.seeThrough = seeThrough;
    this.transition = transition;
    this.transitionDuration = transitionDuration;
    this.outlastsPages = outlastsPages;
    this.closed = new Promise(resolve => (this.complete = resolve));
  }

  get isGuarded() {
    return this.guards.size > 0;
  }

  /** An iPhone's swipe from the edge closes the route without asking. */
  get mayBeSwipedAway() {
    return [...this.guards].every(it => it.letsSwipe);
  }

  /** `depth` tells how many other guards stand around this one. */
  addBackGuard(ask: BackGuardCallback, depth = 0, letsSwipe = false): Unsubscribe {
    const guard = { ask, depth, letsSwipe };
    this.guards.add(guard);
    this.notifyListeners();
    return () => {
      this.guards.delete(guard);
      this.notifyListeners();
    };
  }

  /**
   * Asks the guards, the innermost first. While they ponder, another press is refused. A guard that fails lets
   * the user go: otherwise there would be no way out of the page.
   */
  async mayClose(): Promise<boolean> {
    if (this.isAsking) return false;
    this.isAsking = true;
    try {
      for (const { ask } of [...this.guards].sort((a, b) => b.depth - a.depth))
        if (!(await ask())) return false;
    } catch (error) {
      LogUtil.e(error instanceof Error ? (error.stack ?? error) : error);
    } finally {
      this.isAsking = false;
    }
    return true;
  }

  finish(result: unknown) {
    this.complete(result ?? this.outcome);
  }
}
