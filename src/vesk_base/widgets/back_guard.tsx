import { createContext, type ReactNode, useContext, useEffect, useRef } from 'react';

import type { BackGuardCallback } from '../router/app_route';
import { SurroundingsContext } from './scope';

const DepthContext = createContext(0);

interface Props {
  onWillPop: BackGuardCallback;
  /** An iPhone's swipe from the edge, which asks nobody, may close the route all the same. */
  letsSwipe?: boolean;
  children?: ReactNode;
}

/**
 * Asked before the user's step back closes the route: the system's back, the browser's, the app bar's arrow.
 * What the code itself closes is not asked for.
 */
export function BackGuard({ onWillPop, letsSwipe, children }: Props) {
  const { route } = useContext(SurroundingsContext);
  const depth = useContext(DepthContext);
  const latest = useRef(onWillPop);
  useEffect(() => {
    latest.current = onWillPop;
  });
  useEffect(() => route?.addBackGuard(() => latest.current(), depth, letsSwipe), [route, depth, letsSwipe]);
  return <DepthContext value={depth + 1}>{children}</DepthContext>;
}
