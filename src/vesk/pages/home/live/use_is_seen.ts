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
 * Whether at least half of a view can be seen. It cannot when it is scrolled away, when its page is covered or its
 * tab hidden, and when the app is in the background. Nobody looks while `isWanted` is false.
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
      // Until the next render React queues every update, even one that changes nothing: a leak while the page is idle.
      if (isNow !== known) setSeen((known = isNow));
    };
    let timer: ReturnType<typeof setInterval> | undefined;
    // Below another page there is nothing to look for.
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
