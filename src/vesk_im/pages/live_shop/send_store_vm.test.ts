import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../sandbox/testing';
import { SendStoreData } from '../../entity/live/send_store_entity';
import { imContext } from '../../im_context';
import { PubLiveGioManage } from '../../utils/live/pub_live_gio_manage';
import { LiveReplaySendStoreVM, SendStoreVM } from './send_store_vm';

const sandbox = withSandbox();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const track = jest.spyOn(PubLiveGioManage, 'liveProductClick').mockImplementation();
const [buy, open] = [jest.fn(), jest.fn()];
const path = '/app/products/publicRooms/page';
const [PRODUCT, BANNER] = [{}, { publicRoomType: 1 }];

beforeEach(() => {
  jest.clearAllMocks();
  Object.assign(imContext, { onImBuyStoreClick: buy, onImStoreDetailClick: open });
});

test.each([
  [[PRODUCT, PRODUCT, PRODUCT, PRODUCT], 560 + 49],
  [Array(5).fill(PRODUCT), 590],
  [[BANNER, BANNER, PRODUCT], 80.5 + 16 + 80.5 + 140 + 49],
])(
  'if the first page of the shop has the rows %j (1 is a banner), the list is %d high',
  async (list, height) => {
    await sandbox.spoil({ path, status: 200, body: JSON.stringify({ code: 1, data: { list } }) });
    const vm = new SendStoreVM(88001);
    await vm.initData();
    expect(vm.listHeight).toBe(height);
  },
);

test('retries a later page that has failed, and keeps the height of the list', async () => {
  const vm = new SendStoreVM(88001);
  const state = () => [vm.list.length, vm.refreshController.loadStatus, vm.listHeight];
  await vm.initData();
  await sandbox.spoil({ path, status: 503, times: 1 });
  await vm.loadMore();
  expect(state()).toEqual([10, 'failed', 590]);
  await vm.loadMore();
  expect(state()).toEqual([13, 'noMore', 590]);
});

test('leaves out a product that an earlier page has shown, but not a banner with the same id', async () => {
  const answer = (list: object[]) =>
    sandbox.spoil({ path, status: 200, times: 1, body: JSON.stringify({ code: 1, data: { list } }) });
  const vm = new SendStoreVM(88001);
  await answer(Array.from({ length: 10 }, (_, id) => ({ id })));
  await vm.initData();
  await answer([{ id: 9 }, { id: 9, publicRoomType: 1 }, { id: 10 }]);
  await vm.loadMore();
  expect(vm.list.slice(9).map(it => [it.id, it.isBanner])).toEqual([
    [9, false],
    [9, true],
    [10, false],
  ]);
});

test('the button buys a product, or opens its page if the price is on request; only live rooms track the tap', async () => {
  const live = new SendStoreVM(88);
  live.goBuyStore(SendStoreData.fromJson({ id: 3, categoryTypeId: 5, skuName: '橡木' }));
  live.goBuyStore(SendStoreData.fromJson({ categoryTypeId: 5 }));
  const replay = new LiveReplaySendStoreVM(88004, 7004);
  await replay.initData();
  replay.goBuyStore(replay.list[0]!);

  expect(open.mock.calls).toEqual([[3, { hostId: 'anchor-88', roomId: 88 }]]);
  expect(refusal.mock.calls).toEqual([['商品信息错误，请稍后再试']]);
  expect(buy.mock.calls).toMatchObject([[{ id: 82 }, { hostId: 'anchor-88004', roomId: 88004 }]]);
  expect(track.mock.calls).toEqual([['3', '橡木']]);
});

test.each([
  [{ price: 12345, deposit: 5000 }, '173.45', '50.00'],
  [{ price: 1, deposit: 0 }, '0.01', ''],
  [{ deposit: 100 }, '', '1.00'],
])('formats %j as the price "%s" and the deposit "%s"', (json, price, deposit) => {
  const row = SendStoreData.fromJson(json);
  expect([row.getPriceContainDeposit(), row.getDeposit()]).toEqual([price, deposit]);
});
