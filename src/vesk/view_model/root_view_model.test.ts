/*
 * Tests how `RootViewModel` counts unpaid orders and rings for waiting calls, using the sandbox as
 * server. Each test signs a user in through `Global`, changes the server's data with
 * `sandbox.call` and then lets the model ask. Replies delayed with `sandbox.spoil` show what
 * happens when the user, the orders or the call change while a request is under way.
 */
import { pause } from '@/platform/pause';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import {
  AudioVideoActionType,
  AudioVideoSignalingEntity,
} from '@/vesk_im/entity/calls/audio_video_signaling_entity';
import { CallType, RoleType } from '@/vesk_im/entity/calls/call_entities';
import { AudioVideoSignalingEvent } from '@/vesk_im/event/audio_video_signaling_event';
import { OTOCallViewModel } from '@/vesk_im/pages/calls/oto_call_view_model';
import { AppImClient } from '@/vesk_im/utils/im/app_im_client';
import { IMRtcManager } from '@/vesk_im/utils/rtc/im_rtc_manager';

import { withSandbox } from '../../../sandbox/testing';
import { Global } from '../config/global';
import { RootTab, RootViewModel } from './root_view_model';

const sandbox = withSandbox();
const signIn = async (user: string) => Global.saveUserAccount(await sandbox.signIn(user));

beforeAll(() => SpUtil.getInstance());

test("counts the current user's unpaid orders, and ignores stale replies", async () => {
  const model = new RootViewModel();
  await signIn('anna');
  await model.getOrderNum();
  expect(model.toBePaidOrderNum).toBe(3);

  await sandbox.spoil({ path: '/app/order/queryToBePaidOrderNum', wayBack: 400, times: 1 });
  const older = model.getOrderNum();
  // The pause lets the first request reach the server before the order is added. Its reply then
  // carries 3 but arrives after the newer one with 4, which must stand.
  await pause(150);
  await sandbox.call('orders', { user: 'anna', count: 1 });
  await Promise.all([older, model.getOrderNum()]);
  expect(model.toBePaidOrderNum).toBe(4);

  await Global.saveUserAccount(null);
  // The count is checked without waiting, so for a visitor the change of tab must reset it at
  // once.
  model.changeIndex(RootTab.home);
  expect(model.toBePaidOrderNum).toBe(0);

  await signIn('anna');
  // Anna's reply arrives when Ben is already signed in and must not be shown as his count.
  const late = model.getOrderNum();
  await signIn('ben');
  await late;
  expect(model.toBePaidOrderNum).toBe(0);
});

test('rings for a waiting call, unless the user made it or the caller has cancelled meanwhile', async () => {
  // The spy only records the attempt to ring; no call starts in this test.
  const answer = jest.spyOn(OTOCallViewModel.instance, 'take').mockReturnValue(false);
  const model = new RootViewModel();
  await signIn('anna');
  await model.checkCalling();
  // This call is from Anna herself and she is still signed in, so her app must stay silent.
  await sandbox.call('call', { user: 'ben', from: 'anna' });
  await model.checkCalling();
  await sandbox.call('call', { user: 'ben', end: true });
  expect(answer).not.toHaveBeenCalled();

  const { roomId } = await sandbox.call<{ roomId: number }>('call', {
    user: 'anna',
    from: 'ben',
    video: true,
  });
  await sandbox.spoil({ path: '/app/home/queryTips/5', wayBack: 300, times: 1 });
  const late = model.checkCalling();
  const actionType = AudioVideoActionType.cancelCall;
  const withdrawal = AudioVideoSignalingEntity.fromJson({ actionType, roomId });
  // The withdrawal names the same room and arrives while the reply about that call is still on its
  // way.
  VeskApplication.eventBus.fire(new AudioVideoSignalingEvent(withdrawal, 'brask_1002'));
  await late;
  expect(answer).not.toHaveBeenCalled();

  // The event changed nothing on the server, where the call still waits. Asking again therefore
  // rings, which shows that a withdrawal silences only the request already under way.
  await model.checkCalling();
  expect(answer).toHaveBeenCalledWith(
    expect.objectContaining({ otherId: 'brask_1002', otherName: '本杰明' }),
    CallType.VideoType,
    RoleType.Answer,
  );
});

test('replaces a ringing call when the caller has hung up and called again', async () => {
  // The real `take` is needed here, not the spy of the previous test.
  jest.restoreAllMocks();
  jest.spyOn(AppImClient.instance.loginManager, 'getLoginUser').mockResolvedValue('brask_1001');
  // Instead of opening a page, navigation starts the call directly.
  jest.spyOn(NavigatorUtils, 'push').mockImplementation(async () => {
    OTOCallViewModel.instance.start();
    return null;
  });
  const model = new RootViewModel();
  await signIn('anna');
  const rings = async () => {
    const { roomId } = await sandbox.call<{ roomId: number }>('call', { user: 'anna', from: 'ben' });
    await model.checkCalling();
    expect([IMRtcManager.instance.roomId, OTOCallViewModel.instance.isBeingCalled]).toEqual([roomId, true]);
    // The call ends on the server only. No event tells the app, so it goes on ringing when the
    // next round brings a new room.
    await sandbox.call('call', { user: 'anna', end: true });
  };
  await rings();
  await rings();
  // The view model is a shared instance, so the call is ended before the test finishes.
  await OTOCallViewModel.instance.quit({ report: false });
});
