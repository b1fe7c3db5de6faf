/*
 * Exercises the view model of the home page, and the opening of evaluated goods, against a sandbox
 * backend. A test can replace the next answer of a path with a failure or with its own data, then
 * checks the state of the model, the requests sent or the toasts. Toasts are silenced by spies
 * that record their calls. Opened models are collected and disposed after each test.
 */
import { waitFor } from '@testing-library/react';

import { AppRoute } from '@/vesk_base/router/app_route';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { withSandbox } from '../../../../sandbox/testing';
import { FixMyPersonalInfoApi } from '../../api/mine/my_center_api';
import { Global } from '../../config/global';
import { OutVideoDataReply } from '../../entity/videos/video_entity';
import { saveProfile } from '../mine/profile/stored_profile';
import { openEvaluatedGoods } from './evaluations/open_evaluated_goods';
import { DesignerHomePageType as Type, DesignerHomeVM } from './home/designer_home_vm';

const sandbox = withSandbox();
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
/**
 * Only one request is spoiled, so a retry of the same path gets the normal answer. Call it before
 * the request that should fail.
 */
const fail = (path: string) => sandbox.spoil({ path: `/app/${path}`, status: 503, times: 1 });
/**
 * Wraps the data in the envelope with `code` 1 and, like `fail`, replaces a single answer.
 */
const answer = (path: string, data: unknown) =>
  sandbox.spoil({ path: `/app/${path}`, status: 200, body: JSON.stringify({ code: 1, data }), times: 1 });

const models: DesignerHomeVM[] = [];
afterEach(() => {
  // `splice(0)` empties the list while handing over its models, so none is disposed again after
  // the next test.
  for (const it of models.splice(0)) it.dispose();
  // Clears the recorded calls but keeps the mock implementations, so the toasts stay silent in
  // later tests.
  jest.clearAllMocks();
});

/**
 * Registers the model before loading, so that it is disposed even if the load throws.
 */
async function open(userId = 3001) {
  const model = new DesignerHomeVM(userId);
  models.push(model);
  await model.initData();
  return model;
}

test('every author of the sandbox has services, cases and evaluations, and one name and avatar everywhere', async () => {
  for (let userId = 3001; userId <= 3012; userId++) {
    const { pageType, info, services, contentList, evaluations } = await open(userId);
    expect([pageType, services.length > 0, evaluations.length > 0]).toEqual([Type.designer, true, true]);
    expect(contentList[0]).toMatchObject({
      braskId: userId,
      authorNickname: info!.nickName,
      authorAvatar: info!.avatar,
    });
  }
});

test('shows a new name on both the home page and the cases', async () => {
  // The test relies on this account being user 3001, the default of `open`.
  const { avatar } = await sandbox.signIn('designer');
  await new FixMyPersonalInfoApi().start({ name: '林屿设计' });
  const { info, contentList } = await open();
  expect([info!.nickName, contentList[0]!.authorNickname, contentList[0]!.authorAvatar]).toEqual([
    '林屿设计',
    '林屿设计',
    avatar,
  ]);
});

test('reloads the own home page when a change of the profile has been saved', async () => {
  await SpUtil.getInstance();
  Global.saveUserAccount(await sandbox.signIn('designer'));
  const model = await open();
  await saveProfile(new FixMyPersonalInfoApi(), { name: '林屿空间' });
  // Polls for the name, since the reload that the saved change sets off may end after
  // `saveProfile` has resolved.
  await waitFor(() => expect(model.info!.nickName).toBe('林屿空间'));
});

// The first role in the list decides: 14 before 1 gives a worker, 1 before 14 a designer. An empty
// list gives a plain user.
test.each([
  [[14, 1], Type.worker],
  [[17], Type.worker],
  [[1, 14], Type.designer],
  [[], Type.user],
])('the home page of a user with the roles %j has the type %s', async (types, expected) => {
  await answer('employeeInfo/queryInfo/v2', {
    roles: types.map(type => ({ type })),
    tags: ['A', 'B'],
    constructItems: ['B'],
  });
  const { pageType, goodTags } = await open();
  // The tags come first and the construct items after them, and duplicates stay: 'B' occurs in
  // both lists and so appears twice.
  expect([pageType, goodTags]).toEqual([expected, ['A', 'B', 'B']]);
});

test('loads nothing for the official page, and can retry a page whose details have failed to load', async () => {
  // The array is evaluated from left to right, so the requests are read after the official page
  // has finished opening.
  expect([(await open(0)).pageType, await sandbox.requests('/app/')]).toEqual([Type.official, []]);
  await fail('employeeInfo/queryInfo/v2');
  const model = await open();
  expect([model.error, refusal.mock.calls.length]).toEqual([true, 1]);
  // The single failure has been used up by `open`, so this call succeeds.
  await model.loadPage();
  expect([model.idle, model.info?.braskId]).toEqual([true, model.userId]);
});

test('neither skips cases after a failure nor duplicates them after a double tap', async () => {
  await fail('case/v2/list');
  const model = await open();
  expect([model.contentList, model.hasFailed('content')]).toEqual([[], true]);
  await model.getContentNewsList();
  await fail('case/v2/list');
  await model.getContentNewsList();
  await Promise.all([model.getContentNewsList(), model.getContentNewsList()]);

  // The host is only a base for parsing the logged URL; the test reads nothing but its query.
  const pages = (await sandbox.requests('case/v2/list')).map(it =>
    new URL(it.url, 'http://host').searchParams.get('page'),
  );
  // Page 1 fails and is requested again, then page 2 does the same. The last '2' comes from the
  // double tap, whose second call sends no request of its own.
  expect(pages).toEqual(['1', '1', '2', '2']);
  // As many distinct ids as the author has cases means that the failures left no gap.
  expect([new Set(model.contentList.map(it => it.id)).size, model.hasMoreContent]).toEqual([
    model.info!.caseCount,
    false,
  ]);
});

test('a like that arrives before its case has loaded is applied afterwards, and other fields stay', async () => {
  const whole = await open();
  await whole.getContentNewsList();
  // Index 12 lies beyond the first page, so `whole` already holds this case when the event fires,
  // while `model` does not.
  const { id, commentCount } = whole.contentList[12]!;
  const model = await open();
  // The event carries no comment count, so the loaded one must survive. A like count of 0 must be
  // applied too, not taken for a missing value.
  VeskApplication.eventBus.fire(new FreshCommentCountEvent({ caseId: id, likeCount: 0, isCollection: true }));
  await model.getContentNewsList();
  for (const it of [whole, model])
    expect(it.contentList[12]).toMatchObject({ likeCount: 0, isCollection: true, commentCount });
});

test('unfolds the services even if reloading them fails', async () => {
  const model = await open();
  await fail('products/serviceStaffs/skus/page');
  await model.toggleServices();
  // The five services from the first load remain, although the request for the full list has
  // failed.
  expect([model.showsAllServices, model.services.length]).toEqual([true, 5]);
});

test('supplies the full-screen player with more videos until the page is closed', async () => {
  const model = await open();
  expect((await model.loadMoreVideo(0, 1)).list.map(it => it.fromPage)).toEqual(Array(10).fill('设计师主页'));
  model.dispose();
  // After disposal the player gets an empty page and the end marker, not an error.
  expect(await model.loadMoreVideo(0, 2)).toEqual({ list: [], reply: OutVideoDataReply.NoMoreData });
});

test('opens the product of an evaluation only if it can be bought and the page is still on top', async () => {
  const enter = jest.spyOn(VeskWebView, 'enter').mockResolvedValue(null);
  const [page, other] = ['page', 'other'].map(
    name => new AppRoute({ name, arguments: null }, () => null, {}),
  );
  jest.spyOn(VeskApplication.routeObserver, 'top', 'get').mockReturnValue(page);
  await openEvaluatedGoods(51, page!);
  await fail('products/skus/411/enabled');
  await openEvaluatedGoods(411, page!);
  await openEvaluatedGoods(499, page!);
  await openEvaluatedGoods(412, other!);

  // Four calls were made, but a single entry is expected: only product 51 may open a web page.
  expect(enter.mock.calls).toMatchObject([[{ url: expect.stringMatching(/sku_id=51&originType=$/) }]]);
  expect([refusal.mock.calls.length, toast.mock.calls]).toEqual([1, [['商品不存在'], ['商品不存在']]]);
});
