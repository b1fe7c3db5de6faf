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
  deliverCacheData(text: string) {
    this.rooms = JSON.parse(text) as string[];
    this.setIdle();
  }
}

beforeEach(() => localStorage.clear());

test('the kept data shows at the next start', () => {
  new Feed(['客厅']).cache.cacheFirstLoadData();
  const feed = new Feed();
  feed.cache.showCacheData();
  expect([feed.viewState, feed.rooms]).toEqual([ViewState.idle, ['客厅']]);
});

test.each([
  ['nothing was kept', () => {}],
  ['it cannot be read', () => localStorage.setItem('cache/model/Feed', '["null","{"]')],
  ['it was kept for somebody else', () => new Feed(['客厅']).cache.cacheFirstLoadData(1001)],
])('the page is empty when %s', (_, prepare) => {
  jest.spyOn(console, 'log').mockImplementation();
  prepare();
  const feed = new Feed();
  feed.cache.showCacheData();
  expect(feed.empty).toBe(true);
});

test('what ends the page, or the app, is not shown at each start', () => {
  jest.useFakeTimers();
  const start = () => {
    const feed = new Feed();
    feed.cache.showCacheData();
    return feed;
  };
  new Feed(['客厅']).cache.cacheFirstLoadData();
  start();
  jest.advanceTimersByTime(5000);
  const failing = start();
  expect(failing.rooms).toEqual(['客厅']);
  // The first load asks for it again.
  failing.cache.showCacheData();
  expect(failing.idle).toBe(true);
  failing.dispose();
  jest.advanceTimersByTime(5000);
  expect(start().empty).toBe(true);
  jest.useRealTimers();
});

// Behind other apps its timers stand still, and the system may end it there.
test('who leaves the app at once finds the kept data at the next start', () => {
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

test('a log-out drops what the models have kept, and nothing else', () => {
  localStorage.setItem('cache/pictures', '[]');
  new Feed(['客厅']).cache.cacheFirstLoadData(1001);
  CacheSingleDataBinding.dropAll();
  expect(Object.keys(localStorage)).toEqual(['cache/pictures']);
});
