/*
 * Drives a ScrollWatcher through its `props`, with a fake list in place of a mounted one and with
 * fake timers. The fake list answers each `scrollTo` with a scroll event at once, so a step of an
 * animation comes back to the watcher as a move.
 */
import { ScrollWatcher } from './scroll_watcher';

function setUp() {
  const watcher = new ScrollWatcher();
  const { ref, onScroll, onLayout, onContentSizeChange } = watcher.props;
  const scrollTo = (place: unknown) => onScroll({ nativeEvent: { contentOffset: place } } as never);
  ref({ scrollTo });
  onLayout({ nativeEvent: { layout: { height: 100 } } } as never);
  // A content of 500 in a viewport of 100 gives a `maxOffset` of 400.
  onContentSizeChange(0, 500);
  const ended = jest.fn();
  watcher.ended.listen(ended);
  return { watcher, ended, scrollTo };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('scrolls to the end of a growing list, and reports the end of the movement once', async () => {
  const { watcher, ended } = setUp();
  const move = watcher.animateTo(() => watcher.maxOffset, 300);
  jest.advanceTimersByTime(150);
  expect(watcher.isScrolling).toBe(true);
  // The goal is a function, so the next frames aim at 700 - 100 = 600 instead of 400.
  watcher.props.onContentSizeChange(0, 700);
  // Covers the remaining 150 ms of the animation and the 100 ms of rest that must follow it.
  jest.advanceTimersByTime(1000);
  expect([await move, watcher.offset, watcher.isScrolling]).toEqual([true, 600, false]);
  expect(ended).toHaveBeenCalledTimes(1);
});

it.each<[string, (watcher: ScrollWatcher) => void]>([
  ['the user drags the list', it => it.props.onScrollBeginDrag()],
  ['the list unmounts', it => it.props.ref(null)],
  ['it is disposed', it => it.dispose()],
])('stops an animation when %s', async (_name, interrupt) => {
  const { watcher } = setUp();
  const move = watcher.animateTo(400, 300);
  jest.advanceTimersByTime(100);
  interrupt(watcher);
  jest.advanceTimersByTime(1000);
  expect(await move).toBe(false);
  // After 100 of 300 ms the easing is still in its slow first half, so less than half of the 400
  // is done. An animation that went on would have reached 400 by now.
  expect(watcher.offset).toBeLessThan(200);
});

it('does not report the end of the movement while a finger holds the list', () => {
  const { watcher, ended, scrollTo } = setUp();
  watcher.props.onScrollBeginDrag();
  scrollTo({ y: 40 });
  jest.advanceTimersByTime(1000);
  expect(ended).not.toHaveBeenCalled();
  // The rest timer that ran out during the hold did nothing. Letting go starts a new one.
  watcher.props.onScrollEndDrag();
  jest.advanceTimersByTime(100);
  expect(ended).toHaveBeenCalledTimes(1);
});
