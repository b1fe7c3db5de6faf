import { act, render } from '@testing-library/react';

import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../sandbox/testing';
import { MyBuyingData } from '../../entity/group_buying/group_buying_my_buying_entity';
import { CustomMaterialVM } from './custom_material_vm';
import { GroupBuyingCountdownWidget } from './group_buying_countdown_widget';
import { GroupBuyingMyBuyingViewModel, GroupBuyingRecommendViewModel } from './group_buying_view_models';
import { lookOf } from './my_buying_look';

describe('the lists of group buys', () => {
  const sandbox = withSandbox();
  jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
  beforeEach(() => sandbox.signIn('anna'));

  const idsOf = ({ list }: { list: { id: number | null }[] }) => list.map(it => it.id);

  test('removes the right rows after two quick dislikes, and then loads further rows without a gap', async () => {
    const model = new GroupBuyingRecommendViewModel();
    await model.initData();
    await sandbox.spoil({ path: '/app/shopping/604/unlike', delay: 200 });
    await sandbox.spoil({ path: '/app/shopping/601/unlike', status: 500 });
    await Promise.all([601, 602, 604].map(id => model.unlikeGroupBuyingShoppingItem(id)));
    expect(idsOf(model)).toEqual([601, 603, 605]);
    await model.loadMore();
    expect(idsOf(model)).toEqual([601, 603, 605, 606, 607, 608, 609, 610]);
  });

  test('removes one row of a disliked category at once, and the others with the next refresh', async () => {
    const model = new GroupBuyingRecommendViewModel();
    await model.initData();
    await model.unlikeGroupBuyingShoppingCategory(601);
    expect(idsOf(model)).toEqual([602, 603, 604, 605]);
    await model.refresh();
    expect(idsOf(model)).toEqual([602, 604, 605, 607, 609]);
    const asked = (await sandbox.requests('shopping/list')).map(it => it.url.includes('createStartTime='));
    expect(asked).toEqual([false, true]);
  });

  test.each([
    ['shopping/list', () => new GroupBuyingRecommendViewModel(), 10],
    ['shopping/joinedList', () => new GroupBuyingMyBuyingViewModel(), 7],
    ['products/categories/defaultSkus', () => new CustomMaterialVM(), 20],
  ])('keeps the rows after a failure of %s, and retries the same page', async (path, make, twoPages) => {
    const model = make();
    const failOnce = () => sandbox.spoil({ path: `/app/${path}`, status: 500, times: 1 });
    await failOnce();
    await model.initData();
    expect(model.error).toBe(true);

    await model.initData();
    for (const load of [() => model.refresh(), () => model.loadMore()]) {
      await failOnce();
      await load();
      expect(model).toMatchObject({ idle: true, list: { length: model.pageSize } });
    }
    await model.loadMore();
    expect(model.list).toHaveLength(twoPages);
    expect((await sandbox.requests(path)).at(-1)!.url).toContain('page=2');
  });

  test("shows an order only once although a newer order has moved it to the list's next page", async () => {
    const model = new GroupBuyingMyBuyingViewModel();
    await model.initData();
    const [last] = model.list.slice(-1);
    const list = [last, { orderId: 1 }];
    const body = JSON.stringify({ code: 1, data: { list } });
    await sandbox.spoil({ path: '/app/shopping/joinedList', status: 200, times: 1, body });
    const before = model.list.length;
    await model.loadMore();
    expect(model.list.slice(before).map(it => it.orderId)).toEqual([1]);
  });

  test('loads custom-made products until a page is empty', async () => {
    const model = new CustomMaterialVM();
    await model.initData();
    const statuses = [];
    for (let page = 2; page <= 4; page++) {
      await model.loadMore();
      statuses.push(model.refreshController.loadStatus);
    }
    expect([model.list.length, ...statuses]).toEqual([24, 'idle', 'idle', 'noMore']);
  });
});

const joined = { sharingStatus: 3, joinStatus: 1 };

test.each([
  [{ sharingStatus: 1, remainAmountDecimal: 5 }, '拼购中', { action: 'buyOneMore', hasCountdown: true }],
  [{ sharingStatus: 2 }, undefined, {}],
  [{ sharingStatus: 3, joinStatus: 0, refundAmountDecimal: 30 }, '参团失败', {}],
  [{ ...joined, serveStatus: 4, remainAmountDecimal: 0 }, '待商家确认', {}],
  [{ ...joined, serveStatus: 5 }, '参团成功', { serveText: '待收货', action: 'confirmReceipt' }],
  [
    { ...joined, serveStatus: 5, remainAmountDecimal: 120.5 },
    '参团成功',
    { action: 'payOrder', unpaid: 120.5 },
  ],
  [{ ...joined, serveStatus: 2, refundAmountDecimal: 30 }, undefined, { refund: 30 }],
])('shows the order %j with the tag %s', (json, label, rest) => {
  const { status, ...look } = lookOf(MyBuyingData.fromJson(json));
  expect([status?.label, look]).toEqual([label, rest]);
});

describe('the countdown', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test.each([
    { left: 77 * 3600, first: '3天', later: '3天', ends: 0 },
    { left: 86_399, first: '23:59:59', later: '23:59:56', ends: 0 },
    { left: 0.4, first: '00:00:01', later: '00:00:00', ends: 1 },
    { left: -5, first: '00:00:00', later: '00:00:00', ends: 0 },
    { left: 90, first: '00:01:30', later: '00:00:00', ends: 1, asleep: 600 },
  ])(
    'shows $first with $left seconds left, and $later after 3 seconds',
    ({ left, first, later, ends, asleep = 0 }) => {
      const onEnd = jest.fn();
      const { container } = render(
        <GroupBuyingCountdownWidget endDate={Date.now() + left * 1000} onEnd={onEnd} />,
      );
      expect(container.textContent).toBe(`距结束${first}`);
      jest.setSystemTime(Date.now() + asleep * 1000);
      act(() => jest.advanceTimersByTime(3000));
      expect(container.textContent).toBe(`距结束${later}`);
      expect(onEnd).toHaveBeenCalledTimes(ends);
    },
  );

  test.each([
    { absence: 20, later: '10:00:00', ends: 0 },
    { absence: 40, later: '00:00:00', ends: 1 },
  ])('shows $later instead of one day after $absence hours in the background', ({ absence, later, ends }) => {
    const onEnd = jest.fn();
    const { container } = render(
      <GroupBuyingCountdownWidget endDate={Date.now() + 30 * 3_600_000} onEnd={onEnd} />,
    );
    expect(container.textContent).toBe('距结束1天');
    jest.setSystemTime(Date.now() + absence * 3_600_000);
    for (const state of ['hidden', 'visible'] as const) {
      jest.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
      act(() => void document.dispatchEvent(new Event('visibilitychange')));
    }
    expect(container.textContent).toBe(`距结束${later}`);
    act(() => jest.advanceTimersByTime(3000));
    expect(onEnd).toHaveBeenCalledTimes(ends);
  });
});
