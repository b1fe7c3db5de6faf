/*
 * Compares the JSON that each kind of call signal passes to `invite` with the full set of expected
 * fields. `invite` is mocked, so nothing is sent.
 */
import { imContext } from '../../im_context';
import { AppImClient } from '../im/app_im_client';
import { CallSignals } from './call_signals';

const invite = jest.spyOn(AppImClient.instance.signalingManager, 'invite').mockResolvedValue('id');
/**
 * Fields without a value have to be present as null, since `toEqual` doesn't accept a missing key
 * in place of null.
 */
const none = { userId: null, userName: null, avatarAddress: null, charId: null, serviceId: null };
const call = { invitee: 'brask_2', roomId: 5 };

test.each([
  [
    'an invitation',
    () => CallSignals.sendCallOfAudio(call),
    {
      ...{ actionType: 'action_initiate_call', callType: 'trc_imCall_audio' },
      ...{ userId: 'brask_1', userName: '安娜', avatarAddress: 'anna.webp' },
    },
  ],
  [
    'a refusal',
    () => CallSignals.refuseCall({ ...call, refuseUserId: 'brask_1' }),
    { actionType: 'action_refuse_call', userId: 'brask_1' },
  ],
  ['a cancellation', () => CallSignals.cancelCall(call), { actionType: 'action_cancel_call' }],
])('%s contains exactly the fields that other apps expect', async (_, send, fields) => {
  // Set before sending, because an invitation reads the caller's id, name and picture from here at
  // that moment.
  Object.assign(imContext, { tid: 'brask_1', nickName: '安娜', faceUrl: 'anna.webp' });
  await send();
  const { invitee, data } = invite.mock.lastCall![0];
  expect([invitee, JSON.parse(data)]).toEqual([
    'brask_2',
    { ...none, type: 'signaling_message', roomId: 5, ...fields },
  ]);
});
