import { ScrollWatcher } from './scroll_watcher';

function setUp() {
  const watcher = new ScrollWatcher();
  const { ref, onScroll, onLayout, onContentSizeChange } = watcher.props;
  const scrollTo = (place: unknown) => onScroll({ nativeEvent: { contentOffset: place } } as never);
  ref({ scrollTo });
  onLayout({ nativeEvent: { layout: { height: 100 } } } as never);
  onContentSizeChange(0, 500);
  const ended = jest.fn();
  watcher.ended.listen(ended);
  return { watcher, ended, scrollTo };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('follows a list that grows, and tells of the end once', async () => {
  const { watcher, ended } = setUp();
  const move = watcher.animateTo(() => watcher.maxOffset, 300);
  jest.advanceTimersByTime(150);
  expect(watcher.isScrolling).toBe(true);
  watcher.props.onContentSizeChange(0, 700);
  jest.advanceTimersByTime(1000);
  expect([await move, watcher.offset, watcher.isScrolling]).toEqual([true, 600, false]);
  expect(ended).toHaveBeenCalledTimes(1);
});

it.each<[string, (watcher: ScrollWatcher) => void]>([
  ['a finger', it => it.props.onScrollBeginDrag()],
  ['the loss of its list', it => it.props.ref(null)],
  ['the end of its page', it => it.dispose()],
])('gives a move up for %s', async (_name, interrupt) => {
  const { watcher } = setUp();
  const move = watcher.animateTo(400, 300);
  jest.advanceTimersByTime(100);
  interrupt(watcher);
  jest.advanceTimersByTime(1000);
  expect(await move).toBe(false);
  expect(watcher.offset).toBeLessThan(200);
});

it('does not rest under a finger that holds still', () => {
  const { watcher, ended, scrollTo } = setUp();
  watcher.props.onScrollBeginDrag();
  scrollTo({ y: 40 });
  jest.advanceTimersByTime(1000);
  expect(ended).not.toHaveBeenCalled();
  watcher.props.onScrollEndDrag();
  jest.advanceTimersByTime(100);
  expect(ended).toHaveBeenCalledTimes(1);
});
