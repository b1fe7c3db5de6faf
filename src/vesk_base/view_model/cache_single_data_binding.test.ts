/*
 * Checks when data cached by one model is shown by the next one and when it is dropped. A further
 * `new Feed()` acts as the next start of the app, because the instances share only `localStorage`,
 * which is cleared before each test. Fake timers and a faked `visibilityState` decide how the
 * trial of restored data ends.
 */
import { CacheSingleDataBinding } from './cache_single_data_binding';
import { ViewState, ViewStateModel } from './view_state_model';

class Feed extends ViewStateModel {
  readonly cache = new CacheSingleDataBinding(this, 'Feed');
  constructor(public rooms: string[] = []) {
    super();
  }
  cacheData() {
    return JSON.stringify(this.rooms);
  }
  /**
   * Has to leave the empty or busy state itself: `showCacheData` sets no state after a successful
   * delivery.
   */
  deliverCacheData(text: string) {
    this.rooms = JSON.parse(text) as string[];
    this.setIdle();
  }
}

beforeEach(() => localStorage.clear());

test('shows the cached data at the next start', () => {
  new Feed(['客厅']).cache.cacheFirstLoadData();
  const feed = new Feed();
  feed.cache.showCacheData();
  expect([feed.viewState, feed.rooms]).toEqual([ViewState.idle, ['客厅']]);
});

// The second entry has the right owner, "null", but its text "{" makes `JSON.parse` throw inside
// `deliverCacheData`. The third is stored for "1001" and read for "null".
test.each([
  ['nothing is cached', () => {}],
  ['the cached data cannot be parsed', () => localStorage.setItem('cache/model/Feed', '["null","{"]')],
  ['the cached data belongs to another user', () => new Feed(['客厅']).cache.cacheFirstLoadData(1001)],
])('the page is empty when %s', (_, prepare) => {
  jest.spyOn(console, 'log').mockImplementation();
  prepare();
  const feed = new Feed();
  feed.cache.showCacheData();
  expect(feed.empty).toBe(true);
});

test('drops cached data that has crashed the page or the app at the last start', () => {
  jest.useFakeTimers();
  const start = () => {
    const feed = new Feed();
    feed.cache.showCacheData();
    return feed;
  };
  new Feed(['客厅']).cache.cacheFirstLoadData();
  start();
  // Outlasts the trial of 2000 ms, so its mark is removed and the next start still shows the
  // rooms.
  jest.advanceTimersByTime(5000);
  const failing = start();
  expect(failing.rooms).toEqual(['客厅']);
  // A second call during the trial, such as by the first load, must not count as a crash.
  failing.cache.showCacheData();
  expect(failing.idle).toBe(true);
  // Disposal within the trial counts as a crash: when the timer ends, the mark stays because the
  // model is disposed.
  failing.dispose();
  jest.advanceTimersByTime(5000);
  expect(start().empty).toBe(true);
  jest.useRealTimers();
});

// In the background timers stop, and the system may end the app.
test('keeps the cached data when the user leaves the app right after the start', () => {
  jest.useFakeTimers();
  new Feed(['客厅']).cache.cacheFirstLoadData();
  new Feed().cache.showCacheData();
  const visibility = jest.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
  visibility.mockRestore();
  const feed = new Feed();
  feed.cache.showCacheData();
  expect(feed.rooms).toEqual(['客厅']);
  jest.useRealTimers();
});

test('`dropAll` deletes the cached data of all models, but no other entries', () => {
  localStorage.setItem('cache/pictures', '[]');
  new Feed(['客厅']).cache.cacheFirstLoadData(1001);
  CacheSingleDataBinding.dropAll();
  expect(Object.keys(localStorage)).toEqual(['cache/pictures']);
});
