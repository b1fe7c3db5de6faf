/*
 * Checks how `Refresher.measure` reacts when offsets and sizes arrive one after another. The
 * controller and the flow are real, and only the list is a fake that records `scrollTo`. The cases
 * start from a list of 3000 in a view of 700, and compare the recorded moves and the load status.
 */
import { Dimensions, type ScrollView } from 'react-native';
import type { AnimatedRef } from 'react-native-reanimated';

import { RefreshController } from '../../view_model/refresh_controller';
import { Refresher } from './refresher';

jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 375, height: 812, scale: 1, fontScale: 1 });

function refresherOf(loadAhead: number) {
  const scrollTo = jest.fn();
  const list = { current: { scrollTo } } as unknown as AnimatedRef<ScrollView>;
  const refresher = new Refresher(new RefreshController(), 'top', list);
  // The promise never settles, so a load stays at `loading` until the test itself ends it.
  refresher.flow.setTasks({ onLoading: () => new Promise(() => {}), loadAhead });
  refresher.flow.start();
  refresher.measure({ viewport: 700, content: 3000 });
  return { refresher, scrollTo };
}

test.each([
  ['near its end', 800, 1600],
  ['at its end', 15, 2290],
])('does not move a list that is scrolled %s when its next page arrives', (_, loadAhead, offset) => {
  const { refresher, scrollTo } = refresherOf(loadAhead);
  // At 1600, 3000 - 700 - 1600 = 700 remain, which is within 800, so a load starts.
  refresher.measure({ offset });
  expect(refresher.controller.loadStatus).toBe('loading');
  refresher.controller.loadComplete();
  // Phones report the new offset before the new content size.
  refresher.measure({ offset: offset + 5 });
  // A growth of 1500 is too much for a footer, so it counts as a page although the next load
  // already runs.
  refresher.measure({ content: 4500 });
  expect(refresher.controller.loadStatus).toBe('loading');
  expect(scrollTo).not.toHaveBeenCalled();
});

test.each([
  ['scrolls to the new footer at the end of the list', 15, 2290, [[{ y: 2349, animated: true }]]],
  ['does not scroll to the new footer before the end', 150, 2160, []],
])('%s', (_, loadAhead, offset, moves) => {
  const { refresher, scrollTo } = refresherOf(loadAhead);
  refresher.measure({ offset });
  // At 2290, the list was 10 from its end, and after growing by 49 it is 59 away, hence 2349. At
  // 2160, it was 140 away, beyond the 15 that count as the end.
  refresher.measure({ content: 3049 });
  expect(refresher.controller.loadStatus).toBe('loading');
  expect(scrollTo.mock.calls).toEqual(moves);
});

test.each([
  ['than its offset', 2000, 1300],
  ['than the screen', 500, 0],
])('scrolls to the end and loads more if the list becomes shorter %s', (_, content, end) => {
  const { refresher, scrollTo } = refresherOf(15);
  refresher.measure({ offset: 1500 });
  // The new end is 2000 - 700 = 1300. For 500 it would be negative, so the move stops at 0.
  refresher.measure({ content });
  expect(scrollTo.mock.calls).toEqual([[{ y: end, animated: false }]]);
  expect(refresher.controller.loadStatus).toBe('loading');
});

test('does nothing if a list that fits on the screen loses a row', () => {
  const { refresher, scrollTo } = refresherOf(15);
  for (const content of [600, 500]) refresher.measure({ content });
  expect([scrollTo.mock.calls, refresher.controller.loadStatus]).toEqual([[], 'idle']);
});
