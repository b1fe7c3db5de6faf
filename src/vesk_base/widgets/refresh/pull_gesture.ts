import { Gesture, type PanGesture } from 'react-native-gesture-handler';
import { cancelAnimation, makeMutable, scrollTo, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { w } from '@/platform/screen';

import { nextTravel, stretch, travelFor } from './pull_physics';
import { MOVE_TIME } from './refresh_flow';
import { FOOTER, type Refresher } from './refresher';

/** How far a finger moves before it counts as a pull, and how far aside it may stray until then. */
const SLOP = 8;

interface Ends {
  canRefresh: boolean;
  canLoad: boolean;
}

/** The finger or the mouse at an end of the list. It goes along with the list's own scrolling. */
export function createPullGesture(refresher: Refresher, { canRefresh, canLoad }: Ends): PanGesture {
  const { pull, sharedMeasures: measures, list, start, isHorizontal, flow } = refresher;
  const direction = start === 'bottom' ? -1 : 1;
  const travel = makeMutable(0);
  const last = makeMutable(0);
  /** The end of the list when it was pulled beyond it. */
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
        // Further rows have come: the list is not at its end any more, and scrolls on from where it stands.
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

      // The list must not scroll as well while the finger brings it back. A phone tells only later that it has.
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
