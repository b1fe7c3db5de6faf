import { createContext, type ReactNode, useCallback, useContext, useEffect } from 'react';

import { screen } from '@/platform/screen';

import { lookAgain } from './exposure_detector_controller';
import { intersect, type Rect } from './visibility_info';

/** The part of the screen in which a view can be seen; none while all of it is hidden. */
export const ExposureAreaContext = createContext<() => Rect | null>(() => ({
  left: 0,
  top: 0,
  right: screen.width,
  bottom: screen.height,
}));

interface Props {
  // Both functions stay the same from one drawing to the next.
  /** The place of a view that cuts off what reaches beyond it, as a list does. */
  clip?: () => Rect | undefined;
  /** Whether anything inside can be seen: false for a covered page or a tab in the background. */
  isShown?: () => boolean;
  children: ReactNode;
}

/** Tells the detectors inside what hides them; they cannot see that by themselves. */
export function ExposureArea({ clip, isShown, children }: Props) {
  const outer = useContext(ExposureAreaContext);
  const area = useCallback(() => {
    const rect = isShown?.() === false ? null : outer();
    const own = rect && clip?.();
    return rect && own ? intersect(rect, own) : rect;
  }, [outer, clip, isShown]);
  // Who shows an area again draws it anew.
  useEffect(lookAgain);
  return <ExposureAreaContext value={area}>{children}</ExposureAreaContext>;
}
