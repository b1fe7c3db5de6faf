import { MessageEntity } from '@/easy_im/entity/message_entity';
import { connectivity } from '@/platform/device/connectivity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { NewMessageEvent } from '../../event/message_event';
import { AppImClient } from '../../utils/im/app_im_client';
import { NoticeHistoryViewModel } from './notice_history_view_model';

const manager = AppImClient.instance.messageManager;
const message = (seq: number, more = {}) =>
  MessageEntity.fromJson({
    msgID: `m${seq}`,
    seq,
    userID: 'administrator',
    timestamp: 1_700_000_000,
    ...more,
  });
const page = (newest: number, length: number) =>
  Array.from({ length }, (_, index) => message(newest - index));

let model: NoticeHistoryViewModel;
let history: jest.SpyInstance;
const seqs = () => model.list.map(it => it.seq);

async function arrive(it: MessageEntity) {
  VeskApplication.eventBus.fire(new NewMessageEvent(it));
  await jest.advanceTimersByTimeAsync(1);
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(connectivity, 'current').mockResolvedValue('wifi');
  jest.spyOn(manager, 'markMessageAsRead').mockResolvedValue();
  history = jest.spyOn(manager, 'getHistoryMessageList');
  model = new NoticeHistoryViewModel({ showName: '', conversationId: 'administrator' });
});
afterEach(() => {
  model.dispose();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('loads older notices one page at a time, starting before the oldest loaded one, and without duplicates', async () => {
  history.mockResolvedValueOnce(page(60, 20)).mockResolvedValueOnce(page(41, 20));
  await model.start();
  await Promise.all([model.loadMore(), model.loadMore()]);
  await model.loadMore();
  expect(history.mock.calls.map(([it]) => it.lastMsgID)).toEqual([null, 'm41']);
  expect(seqs()).toEqual(page(60, 39).map(it => it.seq));
  expect(model.refreshController.loadStatus).toBe('noMore');
});

test('loads no further page when the first notice that was ever sent has been loaded', async () => {
  const toast = jest.spyOn(ToastUtil, 'show').mockReturnValue();
  history.mockResolvedValue(page(20, 20));
  await model.start();
  await model.loadMore();
  expect(history).toHaveBeenCalledTimes(1);
  expect(toast).toHaveBeenCalledWith('以下为全部历史消息~');
});

test.each([
  ['is the only one', [], 1, 'noMore'],
  ['is newer than the page', page(49, 20), 21, 'idle'],
  ['is in the page too', page(50, 20), 20, 'idle'],
])('keeps a notice that arrives during the first load and %s', async (_, first, length, status) => {
  history.mockImplementation(async () => {
    await arrive(message(50));
    return first;
  });
  await model.start();
  expect([seqs()[0], seqs().length, model.idle]).toEqual([50, length, true]);
  expect(model.refreshController.loadStatus).toBe(status);
});

test('adds new messages only from the account whose notices it lists, each once, and marks them as read', async () => {
  history.mockResolvedValue([]);
  await model.start();
  await arrive(message(1, { userID: 'brask_1002' }));
  await arrive(message(2, { userID: null, groupID: 'g', sender: 'administrator' }));
  expect(model.empty).toBe(true);
  await arrive(message(3));
  expect(manager.markMessageAsRead).toHaveBeenCalledTimes(2);
  await arrive(message(3));
  expect([seqs(), model.idle]).toEqual([[3], true]);
});

test('keeps the loaded notices when the next page fails to load, and can load that page again', async () => {
  history
    .mockResolvedValueOnce(page(60, 20))
    .mockRejectedValueOnce(new Error())
    .mockResolvedValueOnce(page(40, 20));
  await model.start();
  await model.loadMore();
  expect([seqs().length, model.refreshController.loadStatus]).toEqual([20, 'failed']);
  await model.loadMore();
  expect(seqs()).toHaveLength(40);
});

test('shows the time of a notice that came five minutes or more after the previous one', async () => {
  history.mockResolvedValue([599, 299, 0].map((timestamp, index) => message(9 - index, { timestamp })));
  await model.start();
  expect([0, 1, 2].map(it => model.getMessageShowDateTime(it) !== null)).toEqual([true, false, true]);
});
