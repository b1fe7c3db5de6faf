import { createContext, type ReactNode, useContext, useMemo } from 'react';

import { runGuarded } from '@/platform/app/survived_errors';

import type { AppRoute } from '../router/app_route';
import type { ModelHolder } from './provider_widget';

/** What surrounds a view: its route, the nearest view with a lifecycle, and the nearest view model. */
export interface Surroundings {
  route: AppRoute | null;
  scope: LifecycleScope | null;
  holder: ModelHolder | null;
}

export const SurroundingsContext = createContext<Surroundings>({ route: null, scope: null, holder: null });

/** True in a tab that stays mounted while another one is visible. */
export const HiddenTabContext = createContext(false);

/**
 * Sets up parents before their children, and tears them down after their children. React mounts and unmounts in the
 * opposite order. So each view waits here for the set-up of its parent, and ends its children before itself.
 */
export class LifecycleScope {
  private state: 'new' | 'started' | 'ended' = 'new';
  private waiting: (() => void)[] = [];
  private readonly children = new Set<LifecycleScope>();
  private tearDown?: () => void;

  constructor(private readonly parent: LifecycleScope | null) {}

  get isAlive() {
    return this.state === 'started';
  }

  /** Call this after the view has been mounted. */
  start(setUp?: () => void, tearDown?: () => void) {
    const run = () => {
      if (this.state === 'ended') return;
      this.parent?.children.add(this);
      this.tearDown = tearDown;
      this.state = 'started';
      setUp?.();
      for (const start of this.waiting.splice(0)) start();
    };
    if (this.parent?.state === 'new') this.parent.waiting.push(run);
    else run();
  }

  /** Call this before the view is unmounted. Its parent may have called it already. */
  end() {
    if (this.state === 'ended') return;
    for (const child of [...this.children].reverse()) child.end();
    this.state = 'ended';
    this.parent?.children.delete(this);
    // Error boundaries do not catch errors of an unmounting view, which would remount all pages.
    runGuarded(() => this.tearDown?.());
  }
}

/** Provides the surroundings to the views below, which render again only if these have changed. */
export function Surround({ route, scope, holder, children }: Surroundings & { children: ReactNode }) {
  const value = useMemo(() => ({ route, scope, holder }), [route, scope, holder]);
  return <SurroundingsContext value={value}>{children}</SurroundingsContext>;
}

/** The route that a view belongs to. */
export function useRoute(): AppRoute {
  const { route } = useContext(SurroundingsContext);
  if (!route) throw new Error('useRoute needs a route above this view');
  return route;
}
