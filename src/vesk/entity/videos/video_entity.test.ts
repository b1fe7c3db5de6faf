/*
 * Covers the defaults of a video opened by its address alone, and how the helper passes a video's
 * features on to the callbacks of a page.
 */
import { VideoServiceHelper } from '../../pages/videos/video_service_helper';
import { VideoEntity } from './video_entity';

test('a single video has no likes, comments, author or products', () => {
  const video = VideoEntity.singleVideo('a.mp4');
  expect(video).toMatchObject({ videoUrl: 'a.mp4', videoId: -1, likeCount: -1, videoName: '' });
  expect(Object.values(video.extraService)).toEqual([false, false, false, false]);
  // The target is built when the getter is read, so it picks up the ids assigned just before.
  expect(Object.assign(video, { braskId: 7, videoId: 42 }).collectionEntity).toMatchObject({
    authorId: 7,
    bizType: 0,
    relationId: 42,
    subBizType: 0,
  });
});

test("calls the page's callbacks for a video's features in order, and only while they are registered", () => {
  const calls: string[] = [];
  const note = (name: string) => () => void calls.push(name);
  const helper = new VideoServiceHelper();
  const all = { relatedGoodsService: true, designerService: true, commentService: true, viewService: true };
  // Nothing is registered yet, so this commit must leave no trace in `calls`.
  helper.commitServiceForm(all);
  helper.bindServiceCallback({
    showCommentService: note('comments'),
    showRelatedGoods: note('goods'),
    showViewService: note('views'),
    videoChecker4Comment: note('check'),
  });
  helper.commitServiceForm(all);
  helper.unRegisterCallback();
  helper.commitServiceForm(all);
  // Three equal commits yield one set of calls. The checker is registered too, but "check" must
  // not appear.
  expect(calls).toEqual(['comments', 'goods', 'views']);
});
