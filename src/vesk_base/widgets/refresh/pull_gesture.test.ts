/*
 * Calls the handlers of the pull gesture directly, with a real `Refresher` and a fake list whose
 * offset is a local variable. Each simulated movement first scrolls that list and then runs the
 * update handler, which may scroll it back.
 */
import { Dimensions, type ScrollView } from 'react-native';
import type { AnimatedRef } from 'react-native-reanimated';

import { clamp } from '@/platform/clamp';

import { RefreshController } from '../../view_model/refresh_controller';
import { createPullGesture } from './pull_gesture';
import { Refresher } from './refresher';

jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 375, height: 812, scale: 1, fontScale: 1 });

/** Simulates a finger on a phone's list. The list also scrolls by itself, and reports its offset late. */
function fingerOn({ offset = 0, content = 3000 }) {
  const viewport = 700;
  const view = { scrollTo: ({ y }: { y: number }) => void (offset = y) };
  // Callable and with a `current` property, because an animated ref can be read in both ways.
  const list = Object.assign(() => view, { current: view }) as unknown as AnimatedRef<ScrollView>;
  const refresher = new Refresher(new RefreshController(), 'top', list);
  refresher.measure({ viewport, content, offset });
  const { handlers } = createPullGesture(refresher, { canRefresh: true, canLoad: true });
  let translationY = 0;
  const event = () => ({ translationX: 0, translationY }) as never;
  handlers.onStart!(event());
  return {
    refresher,
    get offset() {
      return offset;
    },
    // `way` must be a multiple of `step`, or the loop steps over `end` and never stops.
    move(way: number, step = Math.sign(way) * 5) {
      for (const end = translationY + way; translationY !== end;) {
        translationY += step;
        offset = clamp(offset - step, 0, content - viewport);
        handlers.onUpdate!(event());
      }
    },
    grow(by: number) {
      content += by;
      refresher.measure({ content });
    },
  };
}

// The first 100 leave a travel of 100, and moving back by 60 leaves 40. The next 60 use up those
// 40, and only the remaining 20 scroll the list.
test('does not scroll the list while the finger pushes it back to its start', () => {
  const finger = fingerOn({});
  finger.move(100);
  finger.move(-60);
  expect(finger.offset).toBe(0);
  finger.move(-60);
  expect(finger.offset).toBe(20);
});

// The list ends at 3000 - 700 = 2300, and the new rows move that to 3800. The first step
// afterwards ends the pull, so all 50 pixels scroll the list.
test('scrolls on normally if new rows arrive while the list is pulled beyond its end', () => {
  const finger = fingerOn({ offset: 2300 });
  finger.move(-100);
  expect(finger.refresher.pull.get()).toBeLessThan(-40);
  finger.grow(1500);
  finger.move(-50);
  expect(finger.offset).toBe(2350);
});
