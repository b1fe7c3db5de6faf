/*
 * Checks which page opens for a case and with which arguments, by spying on the navigation calls
 * instead of opening anything. Opening by id loads cases from the sandbox, while the feed test
 * calls `openCase` directly with a list made up here.
 */
import { overlay } from '@/platform/view/overlay_host';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { withSandbox } from '../../../sandbox/testing';
import { CaseV2ListApi } from '../api/home/home_apis';
import { ListVideo } from '../entity/cases/design_video_entity';
import type { VideoListPageArgs } from '../entity/videos/video_entity';
import { HomeFrameViewModel } from '../pages/home/home_frame_view_model';
import { openCase, openCaseById } from './open_case';

withSandbox();

const push = jest.spyOn(NavigatorUtils, 'push').mockResolvedValue(null);
const enter = jest.spyOn(VeskWebView, 'enter').mockResolvedValue(null);
const refuse = jest.spyOn(ToastUtil, 'showNegativeToast').mockReturnValue();

// Clears the recorded calls but keeps the mocked results, so each test can count from zero.
beforeEach(() => jest.clearAllMocks());
// Loading a case by id shows an overlay, which must be gone after every test, including those
// whose request fails.
afterEach(() => expect(overlay.entries).toEqual([]));

async function firstOf(parentType: number) {
  const { result } = await new CaseV2ListApi().start({ parentType, page: 1, rows: 1 });
  return result!.list![0]!;
}

test('opens the right page for each kind of case', async () => {
  const article = await firstOf(ListVideo.imgAndContent);
  await openCaseById(article.id!, ListVideo.imgAndContent, true);
  expect(push).toHaveBeenLastCalledWith('/casePictureDetailsPage', { params: { caseId: article.id } });

  const video = await firstOf(ListVideo.shortVideo);
  await openCaseById(video.id!, ListVideo.shortVideo, true);
  const [path, options] = push.mock.lastCall!;
  expect(path).toBe('/commonVideoListPage');
  expect(options?.params).toMatchObject({
    videoList: [{ videoId: video.id, videoUrl: video.videoUrl, extraService: { commentService: true } }],
  });

  // Panoramas open in the web view rather than through the navigator, so this part looks at
  // `enter`.
  const panorama = await firstOf(ListVideo.panorama);
  await openCaseById(panorama.id!, ListVideo.panorama, false);
  const { id: caseId, videoUrl: url } = panorama;
  expect(enter).toHaveBeenLastCalledWith(expect.objectContaining({ url, caseId, isPanorama: true }));
});

test('opens a video of a reloading feed at its position in the new list, or alone if it is missing there', async () => {
  const video = (id: number) =>
    ListVideo.fromJson({ id, parentType: ListVideo.shortVideo, name: `video ${id}` });
  const source = new HomeFrameViewModel();
  const feed = {
    list: [video(1), ListVideo.fromJson({ id: 2, parentType: ListVideo.panorama }), video(3)],
    source,
  };
  // Returns the name of the video at the start index and the length of the list. The panorama is
  // filtered out of the feed, which leaves videos 1 and 3: video 3 starts at index 1 of 2. Video 4
  // is not in the feed, so it opens at index 0 of a list of its own.
  const opened = (id: number) => {
    openCase(video(id), { fromPage: '首页', feed });
    const { startIndex, videoList } = push.mock.lastCall![1]!.params as unknown as VideoListPageArgs;
    return [videoList[startIndex]?.videoName, videoList.length];
  };
  expect([opened(3), opened(4)]).toEqual([
    ['video 3', 2],
    ['video 4', 1],
  ]);
});

test('opens nothing for a case that does not exist or has an unknown kind', async () => {
  await openCaseById(1, ListVideo.imgAndContent, true);
  await openCaseById(1, ListVideo.shortVideo, true);
  expect(refuse).toHaveBeenCalledTimes(2);
  // Kind 3 matches no branch, so nothing is requested and the number of error toasts stays at 2.
  await openCaseById(1, 3, true);
  expect(refuse).toHaveBeenCalledTimes(2);
  expect([push.mock.calls, enter.mock.calls]).toEqual([[], []]);
});
