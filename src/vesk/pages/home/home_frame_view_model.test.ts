import { keyValue } from '@/platform/storage/key_value';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { imContext } from '@/vesk_im/im_context';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { withSandbox } from '../../../../sandbox/testing';
import { CollectionStatusApi } from '../../api/cases/case_apis';
import { CollectionPostApi } from '../../api/cases/collection_post_api';
import { GetBannerListApi } from '../../api/home/get_banner_list_api';
import { CaseV2ListApi } from '../../api/home/home_apis';
import { Global } from '../../config/global';
import { settings } from '../../config/settings';
import { ListVideo } from '../../entity/cases/design_video_entity';
import { CollectionEntity } from '../../entity/favorites/collection_entity';
import { OutVideoDataReply } from '../../entity/videos/video_entity';
import { LikeSaveManager } from '../../utils/like_save_manager';
import { HomeFrameViewModel } from './home_frame_view_model';

const sandbox = withSandbox();
const FAULT = '数据出了点儿差错！';

let model: HomeFrameViewModel;
const toasts: unknown[] = [];

beforeAll(() => SpUtil.getInstance());
beforeEach(async () => {
  await Global.saveUserAccount(null);
  keyValue.openCache().clear();
  toasts.length = 0;
  for (const kind of ['show', 'showNegativeToast'] as const)
    jest.spyOn(ToastUtil, kind).mockImplementation((...args) => void toasts.push(args[0]));
  imContext.apiUrl = settings.appUrl;
  model = new HomeFrameViewModel();
});

const firstLoad = async (its = model) => {
  its.requestApi({ init: true });
  await its['feedLoad'];
};

const refresh = async () => {
  model.refreshController.requestRefresh();
  model.customRefresh();
  await model['feedLoad'];
};

const spoil = (path: string) => sandbox.spoil({ path: `/app/${path}`, status: 500 });

/** The number of items in each part of the feed. */
const sizes = ({
  caseList,
  bannerList,
  routeList,
  homeLiveTapList,
  frontPageConfig,
}: HomeFrameViewModel) => ({
  cases: caseList.length,
  banners: bannerList.length,
  menus: routeList.length,
  tabs: homeLiveTapList.length,
  slots: frontPageConfig.length,
});

const ALL = { cases: 10, banners: 3, menus: 14, tabs: 4, slots: 3 };

test('loads all parts of the feed, and recommended products only for a signed-in user', async () => {
  await firstLoad();
  expect([model.idle, sizes(model), model.productList.length, toasts]).toEqual([true, ALL, 0, []]);

  await Global.saveUserAccount(await sandbox.signIn('anna'));
  model.onSignIn();
  expect(model.refreshController.refreshStatus).toBe('refreshing');
  await refresh();
  expect(model.productList.length).toBeGreaterThan(5);
  model.onSignOut();
  expect(model.productList).toEqual([]);
});

test('shows no case as collected when the reply arrives after the user has signed out', async () => {
  const stars = () => model.caseList.filter(it => it.isCollection).length;
  await Global.saveUserAccount(await sandbox.signIn('anna'));
  await firstLoad();
  const { id: relationId, braskId: authorId, parentType: subBizType } = model.caseList[0]!;
  await LikeSaveManager.updateCollectionApi(
    CollectionEntity.fromJson({ relationId, authorId, subBizType, bizType: 0 }),
    true,
  );
  await refresh();
  expect(stars()).toBe(1);

  const refreshed = refresh();
  model.onSignOut();
  await refreshed;
  expect([model.caseList.length, stars()]).toEqual([10, 0]);
});

test.each([
  ['case/*', { cases: 0 }, true],
  ['banner/list', { banners: 0 }, true],
  ['home/*', { menus: 8 }, true],
  ['publicRoom/listType/*', { tabs: 0 }, true],
  ['live/statistics', {}, true],
  ['common/frontPageConfig', { slots: 0 }, false],
])('shows the other parts of the feed when %s fails', async (path, missing, isFault) => {
  await spoil(path);
  await firstLoad();
  expect([model.idle, sizes(model)]).toEqual([true, { ...ALL, ...missing }]);
  expect(toasts).toEqual(isFault ? [FAULT] : []);
});

test('shows the cases and loads further ones although another endpoint hangs', async () => {
  jest.spyOn(GetBannerListApi.prototype, 'start').mockReturnValueOnce(new Promise(() => {}));
  const timers = jest.spyOn(global, 'setTimeout');
  model.requestApi({ init: true });
  const [showCases] = timers.mock.calls.find(([, time]) => time === 5000)!;
  showCases();
  expect(model.busy).toBe(true);
  await model['casesLoad'];
  expect([model.idle, model.caseList.length]).toEqual([true, 10]);
  await model.loadMore();
  expect(model.caseList.length).toBe(20);
});

test('reloads all pages that a visitor has loaded after the sign-in, and replaces them all or none', async () => {
  await Global.saveUserAccount(await sandbox.signIn('anna'));
  const { result } = await new CaseV2ListApi().start({ page: 2 });
  const { id: relationId, braskId: authorId, parentType: subBizType } = result!.list![0]!;
  const target = CollectionEntity.fromJson({ relationId, authorId, subBizType, bizType: 0 });
  await new CollectionPostApi().start(target.toJson());
  const anna = Global.getLocalUserAccount();
  await Global.saveUserAccount(null);
  await firstLoad();
  await model.loadMore();
  await model.loadMore();
  const ids = () => model.caseList.map(it => it.id);
  const seen = ids();

  await Global.saveUserAccount(anna);
  // One of the pages fails. With the others alone, the user would lose the place in the list.
  await sandbox.spoil({ path: '/app/case/v2/list', status: 500, times: 1 });
  model.onSignIn();
  await refresh();
  expect([ids(), model.refreshController.loadStatus]).toEqual([seen, 'failed']);

  await model.loadMore();
  expect([seen.length, ids()]).toEqual([30, seen]);
  expect(model.caseList.filter(it => it.isCollection).map(it => it.id)).toEqual([relationId]);
  await model.loadMore();
  expect(new Set(ids()).size).toBe(40);

  const next = new HomeFrameViewModel();
  next.showStoredFeed();
  expect(next.caseList.length).toBe(10);
});

test('shows the stored feed at the next start, and keeps it when all requests fail', async () => {
  await firstLoad();
  const names = model.caseList.map(it => it.name);
  await spoil('*');
  const next = new HomeFrameViewModel();
  const load = firstLoad(next);
  expect([next.idle, sizes(next)]).toEqual([true, ALL]);
  await load;
  expect([next.idle, sizes(next), next.caseList.map(it => it.name)]).toEqual([true, ALL, names]);
  expect(toasts).toEqual([FAULT]);
});

test('ignores a stored feed that cannot be parsed', async () => {
  keyValue
    .openCache()
    .set('model/HomeFrameViewModel', ['null', '{"micrCount":"12","bannerList":"[{\\"id\\":\\"x\\"}]"}']);
  const load = firstLoad();
  expect(model.busy).toBe(true);
  await load;
  expect(sizes(model)).toEqual(ALL);
});

test('keeps the cases after a failed refresh, and shows the failure in the pull-to-refresh header', async () => {
  await firstLoad();
  await spoil('case/*');
  await refresh();
  expect([model.refreshController.refreshStatus, model.caseList.length]).toEqual(['failed', 10]);
});

test('loads further pages of cases, retries a failed page, and stops after the last one', async () => {
  await firstLoad();
  await model.loadMore();
  await spoil('case/*');
  await model.loadMore();
  expect([model.caseList.length, model.refreshController.loadStatus]).toEqual([20, 'failed']);
  await sandbox.spoil({ path: '/app/case/*' });
  await model.loadMore();
  expect(new Set(model.caseList.map(it => it.id)).size).toBe(30);
  while (model.refreshController.loadStatus !== 'noMore') await model.loadMore();
  expect(model.caseList.length).toBe(206);
});

test('loads the first page of cases on "load more" when the first load has failed', async () => {
  await spoil('case/*');
  await firstLoad();
  expect(model.refreshController.loadStatus).toBe('failed');
  await sandbox.spoil({ path: '/app/case/*' });
  await model.loadMore();
  expect((await sandbox.requests('case/v2/list')).at(-1)?.url).toContain('page=1');
  expect(model.caseList.length).toBe(10);
});

test('loads the feed when the network is back only if it has failed before', async () => {
  await spoil('*');
  await firstLoad();
  expect(await model.loadMissing()).toBe(false);
  // The user did not start this load, so its failure shows no toast.
  expect(toasts).toEqual([FAULT]);
  await sandbox.spoil({ path: '/app/*' });
  expect(await Promise.all([model.loadMissing(), model.loadMissing()])).toEqual([true, false]);
  expect([sizes(model), await model.loadMissing()]).toEqual([ALL, false]);
});

test('loads the first page of cases on "load more" while the feed shows only stored cases', async () => {
  await firstLoad();
  await spoil('case/*');
  const next = new HomeFrameViewModel();
  await firstLoad(next);
  await sandbox.spoil({ path: '/app/case/*' });
  await next.loadMore();
  expect((await sandbox.requests('case/v2/list')).at(-1)?.url).toContain('page=1');
  await next.loadMore();
  expect(new Set(next.caseList.map(it => it.id)).size).toBe(20);
});

test('neither shows nor restores the feed of the previous user', async () => {
  const signIn = async (name: string) => Global.saveUserAccount(await sandbox.signIn(name));
  const startAnew = async () => {
    const next = new HomeFrameViewModel();
    await firstLoad(next);
    return next.caseList.length;
  };
  await signIn('anna');
  await firstLoad();
  await spoil('case/*');
  expect(await startAnew()).toBe(10);

  await signIn('ben');
  expect(await startAnew()).toBe(0);
  model.onSignIn();
  expect([model.caseList, model.productList]).toEqual([[], []]);

  await sandbox.spoil({ path: '/app/case/*' });
  await refresh();
  await spoil('case/*');
  expect(await startAnew()).toBe(10);
});

test('ignores a further page of cases that arrives only after a refresh', async () => {
  await firstLoad();
  await sandbox.spoil({ path: '/app/case/v2/list', delay: 300, times: 1 });
  const more = model.loadMore();
  await new Promise(resolve => setTimeout(resolve, 50));
  await refresh();
  await more;
  expect(model.caseList.length).toBe(10);
});

test('reports at once that a live room has ended, and reloads the rooms in the background', async () => {
  await firstLoad();
  const first = () => model.homeAllRoomEntity!.recommedList!.list![0]!;
  const room = first();
  expect(await model.playLiveOrReply(room)).toBe(true);
  await sandbox.call('live', { roomId: room.roomLiveMediaVO!.roomId, living: false });
  await sandbox.spoil({ path: '/app/publicRoom/recommedRoomMedia', delay: 300 });
  expect(await model.playLiveOrReply(room)).toBe(false);
  expect([toasts, first()]).toEqual([['直播已结束'], room]);
  await new Promise<void>(resolve => model.addListener(resolve));
  expect(first().media!.id).not.toBe(room.media!.id);
});

test('shows the error when the check of a live room fails, and does not say that it has ended', async () => {
  await firstLoad();
  await sandbox.spoil({ path: '/app/live/*', status: 500 });
  expect(await model.playLiveOrReply(model.homeAllRoomEntity!.recommedList!.list![0]!)).toBe(false);
  expect(toasts).toEqual(['服务器处理异常.请稍后重试.']);
});

test('updates a case in the feed when it has changed on another page', async () => {
  await firstLoad();
  const [first] = model.caseList;
  const { likeCount } = first!;
  model.updateCase(new FreshCommentCountEvent({ caseId: first!.id, isCollection: true, collectionCount: 5 }));
  expect(first).toMatchObject({ isCollection: true, collectionCount: 5, likeCount });
});

test('keeps a case marked as collected when a stale reply arrives', async () => {
  await Global.saveUserAccount(await sandbox.signIn('anna'));
  await firstLoad();
  const { id: relationId, braskId: authorId, parentType: subBizType } = model.caseList[0]!;
  await sandbox.spoil({ path: '/app/case/v2/list', wayBack: 400 });
  const refreshed = refresh();
  await new Promise(resolve => setTimeout(resolve, 150));
  const target = CollectionEntity.fromJson({ relationId, authorId, subBizType, bizType: 0 });
  expect(await LikeSaveManager.updateCollectionApi(target, true)).toBe(true);
  model.updateCase(new FreshCommentCountEvent({ caseId: relationId, isCollection: true }));
  await refreshed;
  expect(model.caseList[0]).toMatchObject({ id: relationId, isCollection: true });
});

test.each([
  ['a feed stored by the last start', true],
  ['a feed loaded before the sign-in', false],
])('a tap on a collected case, shown as uncollected by %s, does not uncollect it', async (_, isStored) => {
  const anna = await sandbox.signIn('anna');
  await Global.saveUserAccount(isStored ? anna : null);
  await firstLoad();
  const { id: relationId, braskId: authorId, parentType: subBizType } = model.caseList[0]!;
  const target = CollectionEntity.fromJson({ relationId, authorId, subBizType, bizType: 0 });
  await new CollectionPostApi().start(target.toJson());

  await Global.saveUserAccount(anna);
  await spoil('case/v2/list');
  if (isStored) await firstLoad((model = new HomeFrameViewModel()));
  else model.onSignIn();
  expect(model.caseList[0]).toMatchObject({ id: relationId, isCollection: false });
  expect(await LikeSaveManager.updateCollectionApi(target, true)).toBe(true);
  const { result } = await new CollectionStatusApi().start({ id: String(relationId) });
  expect(result!.isCollection).toBe(true);
});

test('supplies the full-screen player with more short videos until the page is closed', async () => {
  const { list, reply } = await model.loadMoreVideo(0, 1);
  expect(reply).toBe(OutVideoDataReply.Success);
  expect(list[0]).toMatchObject({ fromPage: '首页', extraService: { commentService: false } });
  expect((await sandbox.requests('case/v2/list'))[0]?.url).toContain(`parentType=${ListVideo.shortVideo}`);
  model.dispose();
  expect((await model.loadMoreVideo(0, 2)).reply).toBe(OutVideoDataReply.NoMoreData);
});
