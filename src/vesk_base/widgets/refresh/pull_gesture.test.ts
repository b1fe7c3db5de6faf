import { Dimensions, type ScrollView } from 'react-native';
import type { AnimatedRef } from 'react-native-reanimated';

import { clamp } from '@/platform/clamp';

import { RefreshController } from '../../view_model/refresh_controller';
import { createPullGesture } from './pull_gesture';
import { Refresher } from './refresher';

jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 375, height: 812, scale: 1, fontScale: 1 });

/** A finger on a phone's list, which scrolls with it by itself and tells later of its place. */
function fingerOn({ offset = 0, content = 3000 }) {
  const viewport = 700;
  const view = { scrollTo: ({ y }: { y: number }) => void (offset = y) };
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

test('a list that is pushed back to its start scrolls only from there', () => {
  const finger = fingerOn({});
  finger.move(100);
  finger.move(-60);
  expect(finger.offset).toBe(0);
  finger.move(-60);
  expect(finger.offset).toBe(20);
});

test('a list that is held beyond its end does not run on to the end of the rows that come', () => {
  const finger = fingerOn({ offset: 2300 });
  finger.move(-100);
  expect(finger.refresher.pull.get()).toBeLessThan(-40);
  finger.grow(1500);
  finger.move(-50);
  expect(finger.offset).toBe(2350);
});
