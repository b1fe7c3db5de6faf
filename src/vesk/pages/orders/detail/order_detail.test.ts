import { OpenFileUtil } from '@/vesk_base/file/open_file_util';
import { VeskDownloadUtil } from '@/vesk_base/file/vesk_download_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { ChatOrderEntity } from '@/vesk_im/entity/chat/chat_order_entity';
import { VeskIM } from '@/vesk_im/vesk_im';

import { withSandbox } from '../../../../../sandbox/testing';
import { CreateOrderApi } from '../../../api/orders/order_apis';
import { AttachFiles, OrderAddressVO, OrderDetailEntity } from '../../../entity/orders/order_detail_entity';
import { floatDataOf } from '../order_actions';
import { GroupOrderDetailViewModel } from './group_order_detail_view_model';
import { summaryOf } from './payment_summary';
import { GREY, ORANGE, tagOf, TEAL } from './status_looks';

const sandbox = withSandbox();
const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();

async function open(orderId: number) {
  refusal.mockClear();
  await sandbox.signIn('anna');
  const model = new GroupOrderDetailViewModel(orderId);
  await model.initData();
  return model;
}

test.each([
  ['shows the empty page for an order without goods', 5011, ViewState.empty, []],
  ['shows an error for the order of another user', 5003, ViewState.error, [['订单不存在']]],
])('%s', async (_, id, state, toasts) => {
  const model = await open(id);
  expect([model.viewState, refusal.mock.calls]).toEqual([state, toasts]);
});

test('two simultaneous cancellations send one request, and a retry after a failure sends another', async () => {
  const model = await open(5001);
  await sandbox.spoil({ path: '/app/order/*', status: 503, times: 2 });
  expect(await Promise.all([model.orderCancel(), model.orderCancel()])).toEqual([false, false]);
  // Only the failed cancellation shows a toast, not the failed reload after it.
  expect(refusal).toHaveBeenCalledTimes(1);
  await model.reload();
  expect([model.idle, model.data?.orderStatus]).toEqual([true, 0]);
  expect(await model.orderCancel()).toBe(true);
  await model.reload();
  expect(model.data?.orderStatus).toBe(3);
  expect(await sandbox.requests('updateOrderStatus')).toHaveLength(2);
});

test('refuses a second payment for a stage that has been paid', async () => {
  const { data } = await open(5006);
  const orderPayRecordDTO = { ...data!.orderPayRecordVO!.toJson(), id: 6006 };
  expect(await new CreateOrderApi().start({ payType: 1, orderPayRecordDTO })).toMatchObject({
    success: false,
    message: '该笔款项已支付，请刷新后查看',
  });
});

test('converts an order to a card that the chat can parse', async () => {
  const { type, data } = floatDataOf((await open(5002)).data!);
  expect([type, ChatOrderEntity.fromJson(data)]).toMatchObject([
    'order',
    {
      orderId: 5002,
      orderStatusName: '进行中',
      goodsNum: 1,
      goodsAmount: 11392,
      depositAmount: 1780,
      goodsInfoList: [{ img: expect.stringMatching(/^http/), spuName: '全屋设计', skuName: '资深设计师' }],
    },
  ]);
  expect(floatDataOf(new OrderDetailEntity()).data).not.toHaveProperty('goodsInfoList');
});

test.each([
  ['a.BMP', 'picture'],
  ['a.jpeg', 'picture'],
  ['a.mp4', 'video'],
  ['a.pdf', 'viewer'],
  ['png', 'viewer'],
  ['missing.pdf', '打开文件失败,请重试~'],
])('a tap on the attachment %s shows: %s', async (fileUrl, expected) => {
  const seen: unknown[] = [];
  const note = (what: unknown) => void seen.push(what) as never;
  jest.spyOn(VeskIM.instance, 'enterPhotoPreview').mockImplementation(() => note('picture'));
  jest.spyOn(VeskIM.instance, 'enterVideoPreview').mockImplementation(() => note('video'));
  jest.spyOn(OpenFileUtil, 'openFile').mockImplementation(() => note('viewer'));
  jest.spyOn(ToastUtil, 'show').mockImplementation(note);
  jest
    .spyOn(VeskDownloadUtil.instance, 'download')
    .mockResolvedValue(fileUrl === 'missing.pdf' ? null : '/a');
  await new GroupOrderDetailViewModel(1).openFile(AttachFiles.fromJson({ fileUrl }));
  expect(seen).toEqual([expected]);
});

const OTHERS = { debtAmount: 200, refundAmount: 100, depositRefundAmount: 0.5 };

test.each([
  [0, 0, 0, ''],
  [0, 0, 0.5, '欠款200.00 押金实付0.50'],
  [1, 300, 0.5, '实付300.00 欠款200.00 押金实付0.50'],
  [2, -1, 0.5, ''],
  [3, null, null, ''],
  [3, null, 0.5, '退款100.00 押金实付0.50 押金退款0.50'],
  [3, 300, 0.5, '实付300.00 退款100.00 押金实付0.50 押金退款0.50'],
  [4, 300, 0.5, ''],
])(
  'with status %d, %s paid and a deposit of %s, the payment summary reads "%s"',
  (orderStatus, actualIncomeAmount, depositActualIncomeAmount, rows) => {
    const amounts = { ...OTHERS, actualIncomeAmount, depositActualIncomeAmount };
    const summary = summaryOf(OrderDetailEntity.fromJson({ orderStatus, ...amounts }));
    expect(summary.map(it => it.label + it.amount).join(' ')).toBe(rows);
  },
);

test.each([
  [1, 9, ['待收货', ORANGE]],
  [5, 0, ['未开始', GREY]],
  [13, 4, ['待确认', ORANGE]],
  [9, 2, ['已完成', TEAL]],
  [9, 10, undefined],
  [11, 4, undefined],
  [14, 2, undefined],
])('an order line of type %d in state %d has the tag %j', (type, serveStatus, tag) =>
  expect(tagOf({ type, serveStatus })).toEqual(tag),
);

test.each([
  ['北京', '北京市', '朝阳区', '北京市朝阳区1号'],
  ['广东省', '深圳市', null, '广东省深圳市1号'],
  ['广东省', null, null, '广东省1号'],
  [null, '', null, '-'],
])(
  'joins the province %s, the city %s and the district %s to "%s"',
  (provinceName, cityName, areaName, line) => {
    const address = OrderAddressVO.fromJson({ provinceName, cityName, areaName, address: '1号' });
    expect(address.getOrderAddress()).toBe(line);
  },
);
