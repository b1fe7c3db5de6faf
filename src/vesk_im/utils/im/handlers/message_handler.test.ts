/*
 * Feeds notices to `MessageHandler` and compares the events that reach the event bus. Each row of
 * the table gives a role, a notice type, its params, fields of the message and the expected
 * events. `eventsOf` sets the role in the shared `imContext`, empties the shared `fired` list,
 * builds the message and returns what was fired. The rows cover both roles, since the same type
 * can lead to different events, or none, in the two apps.
 */
import { MessageEntity } from '@/easy_im/entity/message_entity';
import { VeskApplication } from '@/vesk_base/vesk_application';

import {
  NotifyDesignerSettleInStatusChangedEvent,
  NotifyServerStatusChangedEvent,
} from '../../../event/channel_event';
import {
  CloseOrExitGroupEvent,
  CustomerQueueSizeChangedEvent,
  ServiceStatusChangedEvent,
} from '../../../event/conversation_event';
import { ImAudioVideoCallEvent } from '../../../event/im_audio_video_call_event';
import { PrivateAnchorOffEvent } from '../../../event/live_event';
import { ReceiveServerOrGroupStatusChangedEvent } from '../../../event/message_event';
import { imContext, Role } from '../../../im_context';
import { MessageHandler } from './message_handler';

/**
 * One list for events of different classes, in the order in which they are fired.
 */
const fired: object[] = [];
VeskApplication.eventBus.on(Object, event => fired.push(event));

/**
 * `message` is spread last, so a row can replace the default sender, as the row with 'brask_2'
 * does to show that a "sys_" notice from a user is ignored.
 */
async function eventsOf(role: Role, type: string, params?: object, message: object = { groupID: 'g' }) {
  imContext.role = role;
  fired.length = 0;
  // `JSON.stringify` leaves out undefined values, so a row with undefined params tests a notice
  // that has no `params` at all.
  const node = { nodeType: 2, data: JSON.stringify({ type, params }) };
  MessageHandler.handleNewMessage(
    MessageEntity.fromJson({ sender: 'administrator', elemType: 2, node, ...message }),
  );
  // Gives promise callbacks that are already queued a turn before the list is read.
  await Promise.resolve();
  // A copy, because the next call empties `fired`.
  return [...fired];
}

const { customer, staff } = Role;
const notify = new NotifyServerStatusChangedEvent();
const inPerson = { userID: 'brask_1', groupID: null };

// With `customerId: '7'` the staff's events name 'brask_7', but with the number 7 they name
// 'brask_1' from the message, since only strings are accepted. A missing `queueSize` counts as 0,
// while the string '3' leads to no event.
test.each([
  [
    customer,
    'single_serve_record_finish_serve',
    {},
    inPerson,
    [
      new ReceiveServerOrGroupStatusChangedEvent(null, 'brask_1', null, 2),
      new ServiceStatusChangedEvent(null, 'brask_1', 2),
      notify,
    ],
  ],
  [staff, 'single_serve_record_finish_serve', {}, inPerson, []],
  [
    staff,
    'sys_serve_record_start_serve',
    { customerId: '7', imGroupId: 'other' },
    {},
    [
      new ReceiveServerOrGroupStatusChangedEvent('other', 'brask_7', 1, 1),
      new ServiceStatusChangedEvent('other', 'brask_7', 1),
      notify,
    ],
  ],
  [
    staff,
    'sys_serve_record_cancel_serve',
    { customerId: 7 },
    inPerson,
    [
      new ReceiveServerOrGroupStatusChangedEvent(null, 'brask_1', null, 3),
      new ServiceStatusChangedEvent(null, 'brask_1', 3),
      notify,
    ],
  ],
  [
    staff,
    'group_serve_record_to_be_confirmed_serve_h5',
    undefined,
    { groupID: 'g' },
    [new ServiceStatusChangedEvent('g', null, 4), notify],
  ],
  [customer, 'group_serve_record_change_stage', {}, {}, [notify]],
  [staff, 'group_close_serve_chat_group', {}, { groupID: 'g' }, [new CloseOrExitGroupEvent('g')]],
  [
    customer,
    'group_close_serve_chat_group',
    {},
    { groupID: 'g' },
    [new ReceiveServerOrGroupStatusChangedEvent('g', null, 2, null)],
  ],
  [staff, 'group_open_serve_chat_group', {}, {}, []],
  [customer, 'sys_open_account', {}, {}, [new NotifyDesignerSettleInStatusChangedEvent()]],
  [staff, 'sys_open_account', {}, {}, []],
  [customer, 'sys_open_account', {}, { sender: 'brask_2' }, []],
  [customer, 'group_stop_live', {}, { groupID: 'g' }, [new PrivateAnchorOffEvent(null, 'g', true)]],
  [customer, 'single_start_live', {}, inPerson, [new PrivateAnchorOffEvent('brask_1', null, false)]],
  [
    customer,
    'single_room_call_action',
    { action: 4, roomId: 9 },
    inPerson,
    [new ImAudioVideoCallEvent(4, true, 9, 'administrator')],
  ],
  [customer, 'group_room_call_action', { action: 4 }, {}, []],
  [customer, 'sys_customer_advisory_line_up', {}, {}, [new CustomerQueueSizeChangedEvent(0)]],
  [customer, 'sys_customer_advisory_line_up', { queueSize: '3' }, {}, []],
  [customer, 'sys_customer_advisory_line_up', undefined, {}, []],
])(
  'fires the events for role %s and the notice "%s" with %j',
  async (role, type, params, message, events) => {
    // Arrays are compared element by element, so the order of the events counts too.
    expect(await eventsOf(role, type, params, message)).toEqual(events);
  },
);
