import { type RefObject, useContext, useEffect, useState } from 'react';
import type { View } from 'react-native';

import { ExposureAreaContext } from '@/exposure/exposure_area';
import { VisibilityInfo } from '@/exposure/visibility_info';
import { appLife } from '@/platform/app/app_life';

const INTERVAL = 200;

/**
 * Whether at least half of a view can be seen. It cannot when it is scrolled away, when its page is covered or its
 * tab hidden, and when the app is in the background. Nobody looks while `isWanted` is false.
 */
export function useIsSeen(view: RefObject<View | null>, isWanted: boolean): boolean {
  const area = useContext(ExposureAreaContext);
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    if (!isWanted) return;
    const look = () => {
      const clip = area();
      const bounds = clip && view.current?.getBoundingClientRect();
      const info = bounds && new VisibilityInfo('', bounds, clip);
      setSeen(appLife.state !== 'paused' && (info?.visibleFraction ?? 0) >= 0.5);
    };
    look();
    const timer = setInterval(look, INTERVAL);
    const stop = appLife.listen(look);
    return () => {
      clearInterval(timer);
      stop();
    };
  }, [view, area, isWanted]);
  return isWanted && isSeen;
}
