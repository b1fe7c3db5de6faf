import { createContext, type ReactNode, useContext, useMemo } from 'react';

import { attempt } from '@/platform/app/survived_errors';

import type { AppRoute } from '../router/app_route';
import type { ModelHolder } from './provider_widget';

/** What a view finds above it: its route, the nearest view with a life cycle, the nearest view model. */
export interface Surroundings {
  route: AppRoute | null;
  scope: LifecycleScope | null;
  holder: ModelHolder | null;
}

export const SurroundingsContext = createContext<Surroundings>({ route: null, scope: null, holder: null });

/** True within a tab that stays mounted while another one shows. */
export const HiddenTabContext = createContext(false);

/**
 * Set-up runs parents first and tear-down children first. React mounts and unmounts the other way round, so
 * each view with a life cycle waits here for the one above it, and ends those below it before itself.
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

  /** Call it when the view has been mounted. */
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

  /** Call it when the view is about to be unmounted; by then a parent may have ended it already. */
  end() {
    if (this.state === 'ended') return;
    for (const child of [...this.children].reverse()) child.end();
    this.state = 'ended';
    this.parent?.children.delete(this);
    // What fails here would take all other pages along.
    attempt(() => this.tearDown?.());
  }
}

/** Tells the views below what stands around them; they are drawn anew only when that has changed. */
export function Surround({ route, scope, holder, children }: Surroundings & { children: ReactNode }) {
  const value = useMemo(() => ({ route, scope, holder }), [route, scope, holder]);
  return <SurroundingsContext value={value}>{children}</SurroundingsContext>;
}

/** The route that a view belongs to. */
export function useRoute(): AppRoute {
  const { route } = useContext(SurroundingsContext);
  if (!route) throw new Error('This view stands outside of all routes');
  return route;
}
