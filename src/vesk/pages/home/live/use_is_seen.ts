import { type RefObject, useContext, useEffect, useState } from 'react';
import type { View } from 'react-native';

import { ExposureAreaContext } from '@/exposure/exposure_area';
import { VisibilityInfo } from '@/exposure/visibility_info';
import { appLife } from '@/platform/app/app_life';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { SurroundingsContext } from '@/vesk_base/widgets/scope';

const INTERVAL = 200;

const stack = VeskApplication.routeObserver;

/**
 * Whether at least half of a view is visible. False when it is scrolled away, its page is covered, its tab hidden or
 * the app in the background. Polls only while `isWanted` is true.
 */
export function useIsSeen(view: RefObject<View | null>, isWanted: boolean): boolean {
  const area = useContext(ExposureAreaContext);
  const { route } = useContext(SurroundingsContext);
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    if (!isWanted) return;
    let known: boolean | undefined;
    const look = () => {
      const clip = area();
      const bounds = clip && view.current?.getBoundingClientRect();
      const info = bounds && new VisibilityInfo('', bounds, clip);
      const isNow = appLife.state !== 'paused' && (info?.visibleFraction ?? 0) >= 0.5;
      // React queues each `setState` until the next render, even one without a change: a memory leak on an idle page.
      if (isNow !== known) setSeen((known = isNow));
    };
    let timer: ReturnType<typeof setInterval> | undefined;
    // Stop polling while another page covers this one.
    const follow = () => {
      clearInterval(timer);
      look();
      if (!route || !stack.isCovered(route)) timer = setInterval(look, INTERVAL);
    };
    follow();
    const stops = [stack.addListener(follow), appLife.listen(look)];
    return () => {
      clearInterval(timer);
      for (const stop of stops) stop();
    };
  }, [view, area, route, isWanted]);
  return isWanted && isSeen;
}
