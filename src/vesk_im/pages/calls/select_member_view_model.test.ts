/*
 * Tests the way from a selected member to a call against the sandbox, with the invite, permission
 * request, toast, login user and navigation mocked. `chosen` prepares a model with a callee, and
 * each test then confirms and checks what was sent, closed or shown. `ringAnna` has another user
 * call the same callee; it fails while she is in a call, so it reveals whether a room is still
 * held.
 */
import { permissions } from '@/platform/device/permissions';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { withSandbox } from '../../../../sandbox/testing';
import { RtcOperationActionApi } from '../../api/call_apis';
import { TrcImCallType } from '../../entity/calls/audio_video_signaling_entity';
import { RtcActionType } from '../../entity/calls/call_entities';
import { imContext } from '../../im_context';
import { AppImClient } from '../../utils/im/app_im_client';
import { OTOCallViewModel } from './oto_call_view_model';
import { SelectMemberViewModel } from './select_member_view_model';

const sandbox = withSandbox();
const invite = jest.spyOn(AppImClient.instance.signalingManager, 'invite').mockResolvedValue('1');
const grant = jest.spyOn(permissions, 'request').mockResolvedValue(true);
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const close = jest.fn();
jest.spyOn(AppImClient.instance.loginManager, 'getLoginUser').mockResolvedValue('brask_3001');
jest.spyOn(NavigatorUtils, 'push').mockResolvedValue(null);

/** A model in which the designer has selected Anna, the customer of the group. */
async function chosen() {
  // Must be set before the members load, because the model finds the user's own entry by this
  // `tid`.
  imContext.tid = (await sandbox.signIn('designer')).tid;
  const arg = { id: 501, groupId: 'trv_5001_1_6', trcImCallType: TrcImCallType.video, gioCharId: 'chat' };
  const model = new SelectMemberViewModel(arg);
  await model.fetchData();
  model.memberSingleSelect(model.data!.findIndex(it => it.tid === 'brask_1001'));
  return model;
}

const ringAnna = () => sandbox.call<{ roomId: number }>('call', { user: 'anna', from: 'ben' });

// `clearAllMocks` forgets recorded calls but keeps the mocked results, so the defaults above hold
// for the next test.
afterEach(() => {
  OTOCallViewModel.instance.destroyInstance();
  jest.clearAllMocks();
});

test('calls the selected member once when the button is tapped twice', async () => {
  const model = await chosen();
  expect(model.getSelectMembers().map(it => it.tid)).toEqual(['brask_3001', 'brask_1001']);
  // Both confirms start before either has a room, so the second must be held back by the model
  // itself.
  await Promise.all([model.confirm(close), model.confirm(close)]);
  expect(close).toHaveBeenCalledTimes(1);
  // The invite carries its data as a JSON string. `toMatchObject` accepts further fields in it,
  // but not a second invite.
  expect(invite.mock.calls.map(([{ invitee, data }]) => [invitee, JSON.parse(data)])).toMatchObject([
    ['brask_1001', { callType: 'trc_imCall_video', charId: 'chat', serviceId: model.getSponsorId() }],
  ]);
  await expect(ringAnna()).rejects.toThrow('409');
});

test('starts no call without permission or to a user who is in another call, and a third user cannot end that call', async () => {
  const model = await chosen();
  // Refuses only the next request, so the second confirm below gets past the permission step.
  grant.mockResolvedValueOnce(false);
  await model.confirm(close);
  // This call succeeds, so the refused confirm left no room behind. It also makes Anna busy for
  // the second confirm.
  const { roomId } = await ringAnna();
  // The designer has no part in this room. If hanging up worked, Anna would be free again and the
  // next confirm would go through.
  const hangUp = await new RtcOperationActionApi().start({
    roomId,
    action: RtcActionType.HangUp,
    tid: imContext.tid,
  });
  await model.confirm(close);
  expect([hangUp.success, toast.mock.calls]).toEqual([false, [['当前通话已被占用，请稍后再试〜']]]);
  expect([close.mock.calls, invite.mock.calls]).toEqual([[], []]);
});

test('releases the reserved room when the user leaves the page during the request', async () => {
  const model = await chosen();
  const calls = OTOCallViewModel.instance;
  // Leaves the page after the permission check but before the room request. The inner call reaches
  // the real method, because the one-time implementation is used up by then.
  jest.spyOn(calls, 'getRtcRoomId').mockImplementationOnce((...room) => {
    model.dispose();
    return calls.getRtcRoomId(...room);
  });
  await model.confirm(close);
  // Proves that a room was requested, so the successful call at the end means it was released, not
  // that it never existed.
  expect(await sandbox.requests('initRoom')).toHaveLength(1);
  expect([close.mock.calls, invite.mock.calls]).toEqual([[], []]);
  await expect(ringAnna()).resolves.toHaveProperty('roomId');
});
