import { LikeNumApi } from '../../api/live_room_apis';
import { StatisticsWatchDataApi } from '../../api/statistics_watch_data_api';
import { LiveReplayVm } from './live_replay_vm';

test('sends each like once, even if the replies are slow, and never lowers the total', async () => {
  jest.useFakeTimers();
  const view = jest.spyOn(StatisticsWatchDataApi.prototype, 'start').mockResolvedValue({} as never);
  const reply = { success: true, result: { liveLikeTotal: 12 } } as never;
  const send = jest
    .spyOn(LikeNumApi.prototype, 'start')
    .mockImplementation(() => new Promise(resolve => setTimeout(() => resolve(reply), 2500)));
  const vm = new LiveReplayVm(3, 10, 5);
  const like = (times: number) => Array.from({ length: times }, () => vm.onLikeAction());

  vm.initData();
  like(5);
  await jest.advanceTimersByTimeAsync(1500);
  like(2);
  await jest.advanceTimersByTimeAsync(5000);
  expect(vm.likeNum).toBe(17);
  like(1);
  vm.dispose();
  await jest.advanceTimersByTimeAsync(5000);

  expect(send.mock.calls.map(([it]) => it)).toEqual(
    [0, 5, 2, 1].map(likeNum => ({ likeNum, mediaType: '2', mediaId: 5 })),
  );
  expect(view).toHaveBeenCalledTimes(1);
});
