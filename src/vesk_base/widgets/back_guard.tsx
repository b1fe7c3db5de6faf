import { createContext, type ReactNode, useContext, useEffect, useRef } from 'react';

import type { BackGuardCallback } from '../router/app_route';
import { SurroundingsContext } from './scope';

const DepthContext = createContext(0);

/**
 * Asked before the user's step back closes the route: the system's back, the browser's, the app bar's arrow.
 * What the code itself closes is not asked for.
 */
export function BackGuard({ onWillPop, children }: { onWillPop: BackGuardCallback; children?: ReactNode }) {
  const { route } = useContext(SurroundingsContext);
  const depth = useContext(DepthContext);
  const latest = useRef(onWillPop);
  useEffect(() => {
    latest.current = onWillPop;
  });
  useEffect(() => route?.addBackGuard(() => latest.current(), depth), [route, depth]);
  return <DepthContext value={depth + 1}>{children}</DepthContext>;
}
