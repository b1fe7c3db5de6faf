import { Gesture, type PanGesture } from 'react-native-gesture-handler';
import { cancelAnimation, makeMutable, scrollTo, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { w } from '@/platform/screen';

import { nextTravel, stretch, travelFor } from './pull_physics';
import { MOVE_TIME } from './refresh_flow';
import { FOOTER, type Refresher } from './refresher';

/**
 * A finger that has moved this many pixels along the list pulls it, unless it has moved as far across the list before.
 */
const SLOP = 8;

interface Ends {
  canRefresh: boolean;
  canLoad: boolean;
}

/** The gesture that pulls the list beyond its ends. Works at the same time as the list's own scrolling. */
export function createPullGesture(refresher: Refresher, { canRefresh, canLoad }: Ends): PanGesture {
  const { pull, sharedMeasures: measures, list, start, isHorizontal, flow } = refresher;
  const direction = start === 'bottom' ? -1 : 1;
  const travel = makeMutable(0);
  const last = makeMutable(0);
  /** The maximum offset of the list when the pull began. */
  const heldEnd = makeMutable(0);
  const footer = w(FOOTER);
  const onPulled = (value: number) => flow.pulled(value);
  const onReleased = (value: number) => flow.released(value);

  const pan = Gesture.Pan()
    .simultaneousWithExternalGesture(refresher.scrolling)
    .onStart(event => {
      cancelAnimation(pull);
      travel.set(travelFor(pull.get(), measures.get().viewport));
      last.set(isHorizontal ? event.translationX : event.translationY);
    })
    .onUpdate(event => {
      const { offset, content, viewport } = measures.get();
      const way = isHorizontal ? event.translationX : event.translationY;
      const step = (way - last.get()) * direction;
      last.set(way);

      const end = Math.max(content - viewport, 0);
      const before = travel.get();
      if (before === 0) heldEnd.set(end);
      else if (before < 0 && end > heldEnd.get() + footer) {
        // More rows have been loaded, so the list is no longer at its end. The pull ends, and the list scrolls on.
        travel.set(0);
        pull.set(withTiming(0, { duration: MOVE_TIME }));
        scheduleOnRN(onPulled, 0);
        return;
      }
      const now = nextTravel({
        travel: before,
        step,
        canPullStart: canRefresh && offset < 1,
        canPullEnd: canLoad && offset > end - 1,
      });
      if (now === before) return;
      travel.set(now);
      pull.set(stretch(now, viewport));
      scheduleOnRN(onPulled, pull.get());

      // Keeps the list at its edge while the finger pushes it back. Otherwise the list would scroll as well, and phones
      // report its new offset late.
      const edge = before > 0 ? 0 : end;
      if (before !== 0 && (before * step < 0 || Math.abs(offset - edge) >= 1))
        scrollTo(list, isHorizontal ? edge : 0, isHorizontal ? 0 : edge, false);
    })
    .onEnd(() => {
      scheduleOnRN(onReleased, pull.get());
    });
  return isHorizontal
    ? pan.activeOffsetX([-SLOP, SLOP]).failOffsetY([-SLOP, SLOP])
    : pan.activeOffsetY([-SLOP, SLOP]).failOffsetX([-SLOP, SLOP]);
}
