import { act, fireEvent, render, screen } from '@testing-library/react';

import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { Global } from '../../config/global';
import { ListVideo } from '../../entity/cases/design_video_entity';
import { GoLoginEvent } from '../../event/login/session_events';
import { LikeSaveManager } from '../../utils/like_save_manager';
import { HomeCaseListWidget } from './home_case_list_widget';

const options = { showLikeCount: true, showCommentCount: true, bordered: false, onTap: () => {} };

const show = (json: object) => {
  const video = ListVideo.fromJson(json);
  render(<HomeCaseListWidget video={video} showCollect {...options} />);
  return video;
};

const tapAt = async (time: number) => {
  jest.setSystemTime(time);
  await act(async () => fireEvent.click(screen.getByRole('button', { name: /收藏/ })));
};

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(ToastUtil, 'showPositiveToast').mockReturnValue();
});
afterEach(() => jest.useRealTimers());

test('a tap collects the case, the next tap undoes that, and quick repeated taps are ignored', async () => {
  jest.spyOn(Global, 'isLoginUserAccount').mockReturnValue(true);
  const send = jest.spyOn(LikeSaveManager, 'updateCollectionApi').mockResolvedValue(true);
  const video = show({ id: 7, braskId: 9, parentType: 2, name: '客厅' });

  await tapAt(10_000);
  expect([video.isCollection, video.collectionCount]).toEqual([true, 1]);
  expect(send.mock.lastCall![0]).toMatchObject({ authorId: 9, bizType: 0, relationId: 7, subBizType: 2 });
  await tapAt(10_300);
  await tapAt(10_700);
  expect(send).toHaveBeenCalledTimes(1);

  await tapAt(11_300);
  expect([video.isCollection, video.collectionCount]).toEqual([false, 0]);
  send.mockResolvedValue(false);
  await tapAt(12_000);
  expect(video.isCollection).toBe(false);
});

test('ignores a tap while the previous request is running', async () => {
  jest.spyOn(Global, 'isLoginUserAccount').mockReturnValue(true);
  let answer = (_: boolean) => {};
  const send = jest
    .spyOn(LikeSaveManager, 'updateCollectionApi')
    .mockClear()
    .mockReturnValue(new Promise(resolve => (answer = resolve)));
  const video = show({ id: 7 });
  await tapAt(10_000);
  await tapAt(11_000);
  expect([send.mock.calls.length, video.isCollection]).toEqual([1, true]);
  await act(async () => answer(true));
  expect(video.isCollection).toBe(true);
  await tapAt(12_000);
  expect(send).toHaveBeenCalledTimes(2);
});

test('opens the login for a visitor, and shows no case as collected', async () => {
  jest.spyOn(Global, 'isLoginUserAccount').mockReturnValue(false);
  const fire = jest.spyOn(VeskApplication.eventBus, 'fire').mockReturnValue();
  const send = jest.spyOn(LikeSaveManager, 'updateCollectionApi');
  send.mockClear();
  show({ isCollection: true });
  expect(screen.queryByRole('button', { name: '取消收藏' })).toBeNull();
  await tapAt(10_000);
  expect(fire).toHaveBeenCalledWith(expect.any(GoLoginEvent));
  expect(send).not.toHaveBeenCalled();
});
