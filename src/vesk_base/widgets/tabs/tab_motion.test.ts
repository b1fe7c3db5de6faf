import { between, centredOffset, offsetOnTheWay, selectedShare } from './tab_motion';

test.each([
  ['the selected tab at rest', 1, { from: 1, to: 1 }, [0, 1, 0, 0]],
  ['both neighbours during a swipe', 1.25, { from: 1, to: 1 }, [0, 0.75, 0.25, 0]],
  ['the old and the new tab after a tap, but none between', 1, { from: 0, to: 3 }, [2 / 3, 0, 0, 1 / 3]],
])('highlights %s', (_, position, change, shares) => {
  shares.forEach((share, tab) => expect(selectedShare(tab, position, change)).toBeCloseTo(share));
});

test('moves the indicator and the tab bar with the position between the tabs', () => {
  expect([-1, 0, 0.5, 2].map(it => between([20, 60, 100], it))).toEqual([20, 20, 40, 100]);
  expect([20, 200, 390].map(it => centredOffset(it, 100, 400))).toEqual([0, 150, 300]);
  expect(centredOffset(60, 400, 120)).toBe(0);
});

test('scrolls the tab bar from its current offset after a tap, even during another change', () => {
  const end = { offset: 100, position: 4 };
  const way = [0.5, 2.25, 4].map(it => offsetOnTheWay({ offset: 300, position: 0.5 }, end, it));
  expect(way).toEqual([300, 200, 100]);
  expect(offsetOnTheWay({ offset: 300, position: 4 }, end, 4)).toBe(100);
});
