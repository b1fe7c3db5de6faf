/*
 * Checks how the view model loads further videos, retries, shares likes and counts views. Most
 * tests open it on a list of consecutive ids with a mocked source, swipe by calling `pageChange`,
 * and then compare the requested pages or the resulting list. Fake timers stand in for the waits
 * of retries and view counts.
 */
import { VeskApplication } from '@/vesk_base/vesk_application';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { withSandbox } from '../../../../sandbox/testing';
import { OutVideoDataWrapper, VideoEntity } from '../../entity/videos/video_entity';
import { LoadModeVideoStatus, VideoListPageVM } from './video_list_page_vm';

const sandbox = withSandbox();

/**
 * Builds consecutive ids: `videos(11, 10)` holds 11 to 20. Each video starts with 10 likes.
 */
const videos = (from: number, count: number) =>
  Array.from(
    { length: count },
    (_, index) =>
      new VideoEntity({
        ...VideoEntity.singleVideo(''),
        videoId: from + index,
        likeCount: 10,
        commentNum: 0,
      }),
  );

let model: VideoListPageVM;
// Disposing clears the timers for retries and view counts, which could otherwise fire in a later
// test.
afterEach(() => {
  model.dispose();
  jest.useRealTimers();
});

/**
 * The source returns ten videos for each page: page 2 holds the ids 11 to 20, page 3 holds 21 to
 * 30. `opened` is handed back without waiting, so that a test can swipe while the first load is
 * still running.
 */
function open(videoList: VideoEntity[], startIndex: number) {
  const loadMoreVideo = jest.fn(
    async (_lastId: number, page: number) => new OutVideoDataWrapper(videos(page * 10 - 9, 10)),
  );
  const videoGenerator = { loadMoreVideo, transformCommonVideoList: () => [] };
  model = new VideoListPageVM({ videoList, startIndex, videoGenerator });
  return { loadMoreVideo, opened: model.initData() };
}

// In the first row, opening on the last video requests page 2, and the swipe during that load
// requests nothing more; the ids 11 and 12 are already known, so the list grows to 20. A single
// video at index 0 loads nothing. With 20 videos, index 15 leaves 5 and is not yet below the
// reserve, while index 16 leaves 4 and loads page 3.
test.each([
  { count: 12, start: 11, goTo: 10, pages: [2], length: 20 },
  { count: 1, start: 0, goTo: null, pages: [], length: 1 },
  { count: 20, start: 14, goTo: 15, pages: [], length: 20 },
  { count: 20, start: 15, goTo: 16, pages: [3], length: 30 },
])(
  'with $count videos, a swipe from video $start to $goTo loads the pages $pages of further videos',
  async ({ count, start, goTo, pages, length }) => {
    const { loadMoreVideo, opened } = open(videos(1, count), start);
    await Promise.all([opened, goTo !== null && model.pageChange(goTo)]);
    expect(loadMoreVideo.mock.calls.map(([, page]) => page)).toEqual(pages);
    expect(model.videoList.map(it => it.videoId)).toEqual(videos(1, length).map(it => it.videoId));
  },
);

test('stops loading when the source has no more videos', async () => {
  const { loadMoreVideo } = open(videos(1, 3), 0);
  loadMoreVideo.mockResolvedValue(OutVideoDataWrapper.notMoreData());
  await model.pageChange(1);
  await model.pageChange(2);
  // The second swipe finds the status `NoMoreData` and returns before asking the source.
  expect([loadMoreVideo.mock.calls.length, model.loadStatus]).toEqual([1, LoadModeVideoStatus.NoMoreData]);
});

test('retries a failed page when the user goes to the next video', async () => {
  const { loadMoreVideo } = open(videos(1, 10), 0);
  loadMoreVideo.mockRejectedValueOnce(new Error('500'));
  await model.pageChange(6);
  await model.pageChange(7);
  // A failure does not advance the page number, so page 2 is requested twice.
  expect(loadMoreVideo.mock.calls.map(([, page]) => page)).toEqual([2, 2]);
  expect(model.videoList).toHaveLength(20);
});

test('retries automatically on the last video until more have loaded', async () => {
  jest.useFakeTimers();
  const { loadMoreVideo } = open(videos(1, 10), 8);
  loadMoreVideo.mockRejectedValueOnce(new Error('500')).mockRejectedValueOnce(new Error('500'));
  await model.pageChange(9);
  await jest.advanceTimersByTimeAsync(60_000);
  // Two failures and one success make three calls. After that, index 9 is no longer the last of
  // 20, so no further timer starts.
  expect([loadMoreVideo.mock.calls.length, model.videoList.length]).toEqual([3, 20]);
});

test('skips known videos, and on the last video loads further pages until one has a new video', async () => {
  jest.useFakeTimers();
  // The user has opened the last of ten favourites. Ten others before them have been removed from the platform.
  const { loadMoreVideo, opened } = open(videos(11, 10), 9);
  // Ten videos suggest page 2, but it holds just the known ids 11 to 20, so the length stays 10.
  // The timer then loads page 3 with 21 to 30.
  await opened;
  expect(model.videoList).toHaveLength(10);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(loadMoreVideo.mock.calls.map(([, page]) => page)).toEqual([2, 3]);
  expect(model.videoList.map(it => it.videoId)).toEqual(videos(11, 20).map(it => it.videoId));
});

test('shows a like on the right video if the reply arrives after a swipe; ignores likes of other cases', async () => {
  await sandbox.signIn('anna');
  open(videos(7001, 10), 0);
  const [first, second] = model.videoList.map(it => model.marksOf(it));
  // Listens before the like is sent, so the event cannot be missed.
  const news = new Promise(resolve => VeskApplication.eventBus.on(FreshCommentCountEvent, resolve));
  void first!.toggleLike();
  await model.pageChange(1);
  expect(await news).toMatchObject({ caseId: 7001, isLike: true, likeCount: 11, commentCount: null });

  // The list ends at 7010, so no video matches 7100 and the 99 likes must not show up on the
  // current one.
  VeskApplication.eventBus.fire(new FreshCommentCountEvent({ caseId: 7100, isLike: true, likeCount: 99 }));
  await Promise.resolve();
  expect(first!.values).toMatchObject({ isLike: true, likeCount: 11 });
  expect(second!.values).toMatchObject({ isLike: false, likeCount: 10 });
});

test('counts a view of a video after three seconds, once for each visit', async () => {
  open([...videos(7001, 2), VideoEntity.singleVideo(''), ...videos(7003, 7)], 0);
  // Replaces the request method, so that each counted view shows up as a call.
  const ask = jest
    .spyOn(model as unknown as { ask: (...args: unknown[]) => unknown }, 'ask')
    .mockImplementation();
  jest.useFakeTimers();
  // Leaving video 0 after 2999 ms cancels its timer. Video 1 counts after 3000 ms, but not again
  // during the same visit. Index 2 is expected to count nothing, and returning to index 1 starts a
  // new visit that counts again.
  for (const [index, time] of [
    [0, 2999],
    [1, 3000],
    [1, 9000],
    [2, 3000],
    [1, 3000],
  ] as const) {
    void model.pageChange(index);
    model.prepareCountVideo();
    jest.advanceTimersByTime(time);
  }
  expect(ask.mock.calls.map(([, params]) => params)).toEqual([{ videoId: 7002 }, { videoId: 7002 }]);
});
