import type { ReactNode } from 'react';

import { ChangeNotifier, type Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

export interface RouteSettings {
  /** The path that the route was opened with, query string included. */
  name: string;
  arguments: unknown;
}

/** The animation with which a route opens and closes. */
export type RouteTransition =
  | 'inFromRight'
  | 'inFromBottom'
  | 'fadeIn'
  | 'none'
  /** The route animates its own views, with `useCardAnimation`. */
  | 'own';

/**
 * Pages cover what lies below them: sound and cameras stop there. Pop-ups (dialogs, sheets, menus) do not.
 */
type RouteKind = 'page' | 'popup';

/** Called when the user wants to go back. Returns whether the route may close. */
export type BackGuardCallback = () => boolean | Promise<boolean>;

export interface RouteOptions {
  kind?: RouteKind;
  /** True if the routes below stay visible. */
  seeThrough?: boolean;
  transition?: RouteTransition;
  /** Milliseconds. */
  transitionDuration?: number;
  /**
   * True for calls and app-wide dialogs: they stay open when pages beneath them close, and new pages open beneath them.
   */
  outlastsPages?: boolean;
}

let count = 0;

/** An open page, dialog or overlay, with its argument and its result. */
export class AppRoute extends ChangeNotifier {
  readonly key = `route-${++count}`;
  readonly kind: RouteKind;
  readonly seeThrough: boolean;
  readonly transition: RouteTransition;
  readonly transitionDuration: number;
  readonly outlastsPages: boolean;
  /** Resolves with the route's result when it closes; null without a result. */
  readonly closed: Promise<unknown>;
  /** The result if the route is closed without one, such as by the back key. */
  outcome: unknown = null;

  private readonly guards = new Set<{ ask: BackGuardCallback; depth: number; letsSwipe: boolean }>();
  private isAsking = false;
  private complete!: (result: unknown) => void;

  constructor(
    readonly settings: RouteSettings,
    /** Undefined if the route table does not have the name. */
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

  /** Whether all guards allow the iOS swipe-back gesture, which closes the route without asking them. */
  get mayBeSwipedAway() {
    return [...this.guards].every(it => it.letsSwipe);
  }

  /** `depth` is the number of guards around this one; `letsSwipe` allows the iOS swipe-back gesture. */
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
   * Asks the guards, the innermost first. Returns false while an earlier call is pending. A guard that throws allows
   * closing, or the user could never leave the page.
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
