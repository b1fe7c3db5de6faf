import { createContext, type ReactNode, useCallback, useContext, useEffect } from 'react';

import { screen } from '@/platform/screen';

import { measureAgain } from './exposure_detector_controller';
import { intersect, type Rect } from './visibility_info';

/** The part of the screen in which a view can be visible; null while its page or tab is hidden. */
export const ExposureAreaContext = createContext<() => Rect | null>(() => ({
  left: 0,
  top: 0,
  right: screen.width,
  bottom: screen.height,
}));

interface Props {
  // Both functions have to be stable across renders.
  /** The bounds of a view that clips its content, such as a list. */
  clip?: () => Rect | undefined;
  /** False for a covered page or an inactive tab. */
  isShown?: () => boolean;
  children: ReactNode;
}

/** Tells the detectors among `children` where on the screen they can be visible: their own bounds do not show that. */
export function ExposureArea({ clip, isShown, children }: Props) {
  const outer = useContext(ExposureAreaContext);
  const area = useCallback(() => {
    const rect = isShown?.() === false ? null : outer();
    const own = rect && clip?.();
    return rect && own ? intersect(rect, own) : rect;
  }, [outer, clip, isShown]);
  // Runs after each render, and so also when a hidden page or tab is shown again.
  useEffect(measureAgain);
  return <ExposureAreaContext value={area}>{children}</ExposureAreaContext>;
}
