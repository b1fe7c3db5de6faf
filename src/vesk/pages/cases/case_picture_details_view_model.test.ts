import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { withSandbox } from '../../../../sandbox/testing';
import { CaseV2ListApi } from '../../api/home/home_apis';
import { CasePictureDetailsViewModel } from './case_picture_details_view_model';

const sandbox = withSandbox();
const { eventBus } = VeskApplication;
const thanks = jest.spyOn(ToastUtil, 'showPositiveToast').mockImplementation();
jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
jest.spyOn(ToastUtil, 'show').mockImplementation();

const models: CasePictureDetailsViewModel[] = [];
afterEach(() => {
  for (const it of models.splice(0)) it.dispose();
  thanks.mockClear();
});

async function open(caseId = 7001) {
  const model = new CasePictureDetailsViewModel(caseId);
  models.push(model);
  await model.initData();
  return model;
}

const card = async () => (await new CaseV2ListApi().start({ page: 1 })).result!.list![0]!;

test.each([
  'case/getStates',
  'case/v2/commentCount',
  'caseComment/list',
  'case/v2/queryById',
  'relationSpu/skus',
])('shows an error when %s fails, and the whole page after a retry', async path => {
  await sandbox.spoil({ path: `/app/${path}`, status: 503, times: 1 });
  const model = await open();
  expect(model.error).toBe(true);
  await model.fetchListData();
  expect([model.idle, model.commentList.length, model.merchandiseList.length]).toEqual([true, 5, 4]);
});

test('shows a case as removed when the server refuses it, and the case once a reload succeeds', async () => {
  const body = JSON.stringify({ code: 0, message: '案例不存在' });
  await sandbox.spoil({ path: '/app/case/v2/queryById', status: 200, body, times: 1 });
  const model = await open();
  expect(model.empty).toBe(true);
  await model.fetchListData();
  expect(model.idle).toBe(true);
});

test('shows the number of views even if the request that counts this visit fails', async () => {
  await sandbox.spoil({ path: '/app/view', status: 503 });
  const { marks, caseDetailsEntity } = await open();
  expect(caseDetailsEntity.viewsCount).toBeGreaterThan(0);
  expect(marks.values.viewCount).toBe(caseDetailsEntity.viewsCount);
});

test('shows a like at once, ignores further taps until the reply, and other users see the case as not liked', async () => {
  await sandbox.signIn('anna');
  const { marks } = await open();
  const taps = [marks.toggleLike(), marks.toggleLike(), marks.toggleCollection()];
  const numbers = { likeCount: 349, collectionCount: 262, commentCount: 21 };
  expect(marks.values).toMatchObject({ ...numbers, isLike: true, isCollection: true });
  expect(thanks).not.toHaveBeenCalled();
  await Promise.all(taps);
  expect(marks.values).toMatchObject({ ...numbers, isLike: true, isCollection: true });
  expect(thanks.mock.calls.map(([text]) => text)).toEqual(['收藏成功']);
  expect((await sandbox.requests('/app/like'))[0]!.body).toMatchObject({ authorId: 3001, subBizType: 2 });
  expect(await card()).toMatchObject({ ...numbers, isLike: true, isCollection: true });

  await sandbox.signIn('ben');
  expect(await card()).toMatchObject({ ...numbers, isLike: false, isCollection: false });
});

test('rolls back a failed like, and counts a like once when it races with a read', async () => {
  await sandbox.signIn('anna');
  const { marks } = await open();
  await sandbox.spoil({ path: '/app/like', status: 503, times: 1 });
  const failing = marks.toggleLike();
  expect(marks.values).toMatchObject({ isLike: true, likeCount: 349 });
  await failing;
  expect(marks.values).toMatchObject({ isLike: false, likeCount: 348 });

  await sandbox.spoil({ path: '/app/like', delay: 200 });
  await Promise.all([marks.toggleLike(), marks.fetchStatus(), marks.fetchCounts()]);
  expect(marks.values).toMatchObject({ isLike: true, likeCount: 349 });
  const order = (await sandbox.requests()).map(it => it.url).filter(it => /like|getStates/.test(it));
  expect(order.at(-1)).toContain('getStates');
});

test('shows new likes and comments from other pages of the same case, even after such a page has closed', async () => {
  await sandbox.signIn('anna');
  const [lower, other, upper] = [await open(), await open(7004), await open()];
  const liked = upper.marks.toggleLike();
  upper.dispose();
  await liked;
  const heard = new Promise(resolve => eventBus.on(FreshCommentCountEvent, resolve));
  eventBus.fire(new FreshCommentCountEvent({ caseId: 7004, commentCount: 7 }));
  await heard;
  expect(lower.marks.values).toMatchObject({ isLike: true, likeCount: 349, commentCount: 21 });
  expect(other.marks.values).toMatchObject({ isLike: false, likeCount: 287, commentCount: 7 });
});
