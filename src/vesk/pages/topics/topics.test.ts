import { appLife } from '@/platform/app/app_life';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { withSandbox } from '../../../../sandbox/testing';
import { Global } from '../../config/global';
import { SpecialDetailEntity } from '../../entity/topics/design_entities';
import { GoLoginEvent } from '../../event/login/session_events';
import { BottomStoreVM } from './detail/bottom_store_vm';
import { previewItemsOf } from './detail/product_preview_item';
import { consult, openBanner } from './detail/special_actions';
import { SpecialVM } from './detail/special_vm';
import { startDwellTimer } from './tabs/dwell_timer';
import { TabCaseVM, TabDesignVM } from './tabs/topic_list_vm';

const sandbox = withSandbox();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const track = jest.spyOn(VeskEventTracker, 'trackCustomEvent').mockResolvedValue(undefined as never);
const fail = (path: string, times = 1) => sandbox.spoil({ path: `/app/${path}`, status: 503, times });
const ids = (list: { id: number | null }[]) => list.map(it => it.id);

beforeEach(() => jest.clearAllMocks());

async function open(id = 601) {
  const model = new SpecialVM(id);
  await model.requestApi();
  return model;
}

const drawerOf = ({ designTopicId: id, goods }: SpecialVM) =>
  new BottomStoreVM({ id, storeList: goods.list, page: goods.page });

test('loads the lists of a channel page by page, and retries a page that has failed', async () => {
  const topics = new TabDesignVM(1);
  await topics.initData();
  await fail('design-topic');
  await topics.loadMore();
  expect([topics.list.length, topics.refreshController.loadStatus, refusal.mock.calls.length]).toEqual([
    10,
    'failed',
    1,
  ]);
  await topics.loadMore();
  expect(ids(topics.list)).toEqual(Array.from({ length: 12 }, (_, index) => 601 + index));
  expect(topics.refreshController.loadStatus).toBe('noMore');

  const cases = new TabCaseVM(2);
  await fail('design-topic-case/list');
  await cases.initData();
  expect(cases.error).toBe(true);
  await cases.initData();
  expect(cases.list[0]).toMatchObject({ designTopicId: 613 });
});

test.each([
  ['goods', 'design-topic/skus', 'loadMoreStoreList', 14],
  ['cases', 'design-topic-case/list/id', 'loadMoreCaseList', 12],
] as const)('skips no %s of a topic after a failed page', async (name, path, loadMore, total) => {
  const model = await open();
  await fail(path);
  await model[loadMore]();
  expect([model[name].list.length, model[name].controller.loadStatus]).toEqual([10, 'idle']);
  await model[loadMore]();
  expect([new Set(ids(model[name].list)).size, model[name].controller.loadStatus]).toEqual([total, 'noMore']);
});

test('shows the parts of a topic that have loaded, and an error with a retry if none has', async () => {
  await fail('design-topic/601');
  const partial = await open();
  expect([partial.idle, partial.bannerList, partial.goods.total, refusal.mock.calls.length]).toEqual([
    true,
    [],
    14,
    1,
  ]);
  expect(partial.hasDetailFailed).toBe(true);
  await partial.retryDetail();
  expect([partial.hasDetailFailed, partial.bannerList.length]).toEqual([false, 6]);

  await fail('design-topic*', 3);
  const model = await open();
  expect(model.error).toBe(true);
  await model.requestApi();
  expect([model.idle, model.bannerList.length, model.goods.list.length, model.cases.list.length]).toEqual([
    true,
    6,
    10,
    10,
  ]);
});

test("the topic's page takes over the goods that its drawer has loaded, without duplicates", async () => {
  const model = await open();
  const drawer = drawerOf(model);
  await drawer.loadMoreStoreList();
  expect([drawer.storeList.length, drawer.page, model.goods.list.length]).toEqual([14, 2, 10]);

  const late = model.loadMoreStoreList();
  model.refreshStoreList(drawer.storeList, drawer.page);
  await late;
  expect([ids(model.goods.list), model.goods.controller.loadStatus]).toEqual([
    ids(drawer.storeList),
    'noMore',
  ]);
});

test("after a failed load in the drawer of goods, the topic's page can load the next goods", async () => {
  const model = await open();
  const drawer = drawerOf(model);
  await fail('design-topic/skus');
  await drawer.loadMoreStoreList();
  expect(drawer.refreshController.loadStatus).toBe('idle');
  model.refreshStoreList(drawer.storeList, drawer.page);
  await model.loadMoreStoreList();
  expect(model.goods.list).toHaveLength(14);
});

test.each([
  [{ video: 'film', panoUrl: 'vr', panoThumbnail: 'cover' }, ['film', 'vr', 'p1', 'p2']],
  [{ video: 'film' }, ['film', 'p1', 'p2']],
  [{ panoUrl: 'vr' }, ['vr', 'p1', 'p2']],
  [{}, ['p1', 'p2']],
])('for a topic with %j, taps on the pictures at its top open %j one after another', (media, expected) => {
  const opened: unknown[] = [];
  jest.spyOn(VeskWebView, 'enter').mockImplementation(async ({ url }) => opened.push(url));
  jest
    .spyOn(VeskIM.instance, 'enterPhotoPreview')
    .mockImplementation(it => void opened.push(it.imgList[it.index]));
  jest
    .spyOn(NavigatorUtils, 'push')
    .mockImplementation((async (_: string, { params }: { params: { videoList: [{ videoUrl: string }] } }) =>
      opened.push(params.videoList[0].videoUrl)) as never);
  const model = new SpecialVM(1);
  model.specialDetail = SpecialDetailEntity.fromJson({ ...media, thumbnailList: ['p1', 'p2'] });
  model.bannerList = previewItemsOf(model.specialDetail);
  for (let index = 0; index <= expected.length; index++) openBanner(model, index, '专题');
  expect(opened).toEqual(expected);
});

test("opens the chat with the topic's adviser, else with customer service, and asks a visitor to sign in", () => {
  const single = jest.spyOn(VeskIM.instance, 'enterC2CConversation').mockResolvedValue();
  const service = jest.spyOn(VeskIM.instance, 'enterCustomerServiceConversation').mockResolvedValue();
  const fire = jest.spyOn(VeskApplication.eventBus, 'fire');
  jest
    .spyOn(Global, 'isLoginUserAccount')
    .mockReturnValueOnce(false)
    .mockReturnValueOnce(true)
    .mockReturnValueOnce(true);
  for (const servicerId of [812, 812, 0])
    consult(SpecialDetailEntity.fromJson({ servicerId, servicerName: '林屿' }), {
      id: 1,
      name: '橱柜',
      reason: '',
      type: 2,
    });

  expect(fire.mock.calls).toEqual([[expect.any(GoLoginEvent)]]);
  expect(single.mock.calls).toEqual([['812', '林屿', { textData: '我想了解 橱柜', c2cReplyApi: true }]]);
  expect(service.mock.calls).toEqual([[{ textData: '我想了解 橱柜' }]]);
  expect(track.mock.calls).toMatchObject([
    ['loginPageView', { loginSource_var: '设计专题 - 详情页面' }],
    ['immConsult', { businessType_var: '材料' }],
  ]);
});

test("counts the time on a channel's page only while that page is on top and the app is in the foreground", () => {
  jest.useFakeTimers();
  let isOnTop = true;
  const state = jest.spyOn(appLife, 'state', 'get').mockReturnValue('resumed');
  const stop = startDwellTimer({ type: 1, title: '大师设计' }, () => isOnTop);
  for (const change of [
    () => {},
    () => (isOnTop = false),
    () => (isOnTop = true),
    () => state.mockReturnValue('paused'),
  ]) {
    change();
    jest.advanceTimersByTime(2000);
  }
  state.mockReturnValue('resumed');
  stop();
  jest.advanceTimersByTime(2000);
  jest.useRealTimers();
  const second = {
    businessType_var: '设计',
    channelId_var: '1',
    channelName_var: '大师设计',
    duration_var: '1',
  };
  expect(track.mock.calls).toEqual(Array(4).fill(['channelPageTime', second]));
});
