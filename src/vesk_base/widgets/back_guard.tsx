import { createContext, type ReactNode, useContext, useEffect, useRef } from 'react';

import type { BackGuardCallback } from '../router/app_route';
import { SurroundingsContext } from './scope';

const DepthContext = createContext(0);

interface Props {
  onWillPop: BackGuardCallback;
  /**
   * True allows the iOS swipe back, which closes the route without calling `onWillPop`. By default the gesture is
   * disabled.
   */
  letsSwipe?: boolean;
  children?: ReactNode;
}

/**
 * Calls `onWillPop` before the user closes the route with the system's or the browser's back button or the app bar's
 * arrow. Not called when the app itself closes the route.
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
