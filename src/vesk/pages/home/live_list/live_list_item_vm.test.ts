import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { imContext } from '@/vesk_im/im_context';

import { withSandbox } from '../../../../../sandbox/testing';
import { ServerUrl } from '../../../config/server_url';
import { LiveListItemVm } from './live_list_item_vm';
import { LiveListVm } from './live_list_vm';

const sandbox = withSandbox();
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const ALL = -1;

beforeAll(() => Object.assign(imContext, { apiUrl: ServerUrl.instance.appUrl }));

test('loads the live rooms page by page, and retries a page that has failed', async () => {
  const model = new LiveListItemVm(ALL, [ALL, 0, 3, 2]);
  await model.initData();
  expect([model.list.length, model.refreshController.loadStatus]).toEqual([10, 'idle']);

  await sandbox.spoil({ path: '/app/publicRoom/roomMedia', status: 503, times: 1 });
  await model.loadMore();
  expect([model.list.length, model.refreshController.loadStatus]).toEqual([10, 'failed']);
  expect(refusal).toHaveBeenCalledTimes(1);

  await model.loadMore();
  await model.loadMore();
  expect([model.list.length, model.refreshController.loadStatus]).toEqual([27, 'noMore']);
  expect(new Set(model.list.map(it => it.media!.id)).size).toBe(27);

  const { index, onePageData, typeList } = model.feedAt(23);
  expect([index, onePageData.page, onePageData.totalPage, typeList]).toEqual([3, 3, 3, [ALL, 0, 3, 2]]);
  expect(onePageData.list![index]).toBe(model.list[23]);
});

test('neither duplicates nor skips rows after a failed or a slow refresh', async () => {
  const model = new LiveListItemVm(ALL, [ALL]);
  const rows = () => model.list.map(it => it.media!.id);
  await model.initData();
  await model.loadMore();
  await sandbox.spoil({ path: '/app/publicRoom/roomMedia', status: 503, times: 1 });
  await model.refresh();
  await model.loadMore();
  const all = rows();
  expect([all.length, new Set(all).size]).toEqual([27, 27]);

  await sandbox.spoil({ path: '/app/publicRoom/roomMedia', delay: 300, times: 1 });
  await Promise.all([model.refresh(), model.loadMore()]);
  await model.loadMore();
  expect([rows(), model.refreshController.loadStatus]).toEqual([all, 'noMore']);
});

test('ends the list after the last page, even if that is full', async () => {
  const model = new LiveListItemVm(0, [0]);
  const reply = {
    code: 1,
    data: { totalPage: 1, list: Array.from({ length: 10 }, () => ({ mediaType: 2 })) },
  };
  const answer = (data: object) =>
    sandbox.spoil({
      path: '/app/publicRoom/roomMedia',
      status: 200,
      body: JSON.stringify({ ...reply, data }),
    });

  await answer(reply.data);
  await model.initData();
  expect(model.refreshController.loadStatus).toBe('noMore');
  for (const totalPage of [3, undefined]) {
    await answer({ ...reply.data, totalPage });
    await model.refresh();
    expect(model.refreshController.loadStatus).toBe('idle');
  }
});

test('says that a live room has ended only if the server does', async () => {
  const model = new LiveListItemVm(ALL, [ALL]);
  await model.initData();
  const [item] = model.list;
  expect(await model.checkServerLivingStatus(item!)).toBe(true);
  refusal.mockClear();
  await sandbox.spoil({ path: '/app/live/*', status: 500, times: 1 });
  expect(await model.checkServerLivingStatus(item!)).toBe(false);
  expect([toast.mock.calls.length, refusal.mock.calls.length]).toEqual([0, 1]);

  await sandbox.call('live', { roomId: item!.roomLiveMediaVO!.roomId, living: false });
  expect(await model.checkServerLivingStatus(item!)).toBe(false);
  expect(toast).toHaveBeenLastCalledWith('直播已结束');
});

test('selects the tab of the requested type, or the first tab for an unknown type', async () => {
  const model = new LiveListVm();
  await sandbox.spoil({ path: '/app/publicRoom/listType/-1', status: 503, times: 1 });
  await model.initData();
  expect(model.error).toBe(true);
  await model.initData();
  expect(model.list.map(it => it.name)).toEqual(['全部', '设计', '材料', '施工']);
  expect([3, -1, 99].map(type => model.indexOf(type))).toEqual([2, 0, 0]);
});
