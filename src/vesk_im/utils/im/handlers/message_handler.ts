/*
 * Turns the platform's custom messages into app events by means of a table of rules.
 * `handleNewMessage` parses the message, drops "sys_" notices from other senders, picks the first
 * rule in `RULES` for its type and the current role, and hands it to `run`. The rule's action then
 * fires its events, with `groupOf` and `userOf` finding the chat concerned where a service status
 * changes. The same change reaches the two apps under different types, which is why a rule can
 * list types for each role.
 */
import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { LogUtil } from '@/platform/log_util';
import { int } from '@/vesk_base/entity/record';
import { VeskApplication } from '@/vesk_base/vesk_application';

import type { CustomMessage } from '../../../entity/chat/message_types';
import {
  NotifyDesignerSettleInStatusChangedEvent,
  NotifyOrderStatusChangedEvent,
  NotifyServerStatusChangedEvent,
} from '../../../event/channel_event';
import {
  CloseOrExitGroupEvent,
  ConversationListRefreshEvent,
  CustomerQueueSizeChangedEvent,
  ServiceStatusChangedEvent,
} from '../../../event/conversation_event';
import { ImAudioVideoCallEvent } from '../../../event/im_audio_video_call_event';
import { PrivateAnchorOffEvent } from '../../../event/live_event';
import { ReceiveServerOrGroupStatusChangedEvent } from '../../../event/message_event';
import { imContext } from '../../../im_context';
import { CustomMessageUtil, paramsOf } from '../../custom_message_util';
import { PLATFORM, tidOf } from '../../person_ids';
import { chats } from '../chats';
import { GroupStatus, groupStatusOf, SERVICE_NOTICES, ServiceStatus } from './status_notices';

const log = (text: string) => LogUtil.v(text, { tag: 'VeskIM' });

/**
 * A message with its parsed content and type, so that the actions need not parse it again.
 */
interface Notice {
  message: MessageEntity;
  content: CustomMessage;
  type: string;
}

/**
 * When `types` is set, the lists for the roles are not looked at.
 */
interface Rule {
  /** The types of the notices: `types` in both apps, `staff` and `customer` only in the app for that role. */
  types?: string[];
  staff?: string[];
  customer?: string[];
  log?: string;
  /**
   * May also return a promise. `run` awaits it, so its failure is logged like a thrown error.
   */
  act: (notice: Notice) => void;
}

/** Most notices exist for groups and for private chats. */
const inChats = (...names: string[]) => names.flatMap(it => [`group_${it}`, `single_${it}`]);

/**
 * Fires the event for the one chat first, then the general one without ids. The request to confirm
 * a finished service uses only this pair, while `serviceRule` puts a further event before it.
 */
function changeService(notice: Notice, status: ServiceStatus) {
  VeskApplication.eventBus.fire(new ServiceStatusChangedEvent(groupOf(notice), userOf(notice), status));
  VeskApplication.eventBus.fire(new NotifyServerStatusChangedEvent());
}

/** The rule for a notice that changes the status of a service, which the lists of chats show. */
const serviceRule = (name: keyof typeof SERVICE_NOTICES, what: string): Rule => ({
  staff: [`sys_${name}`],
  customer: inChats(name),
  log: `NewMessageEvent-${what}`,
  // For a start this gives group status 1 and service status 1, for a finish null and 2, for a
  // cancellation null and 3.
  act(notice) {
    const status = SERVICE_NOTICES[name];
    // The group opens with the service. When the service ends, a separate notice closes the group.
    const group = status === ServiceStatus.begun ? GroupStatus.open : null;
    VeskApplication.eventBus.fire(
      new ReceiveServerOrGroupStatusChangedEvent(groupOf(notice), userOf(notice), group, status),
    );
    changeService(notice, status);
  },
});

/**
 * 'group_close_serve_chat_group' gives status 2 and 'group_open_serve_chat_group' gives 1. The
 * service status stays null, since these notices concern only the group. The ids come straight
 * from the message, because the staff's app, where `params` may name another group, does not get
 * here.
 */
const changeGroup = ({ message: { groupID, userID }, type }: Notice) =>
  VeskApplication.eventBus.fire(
    new ReceiveServerOrGroupStatusChangedEvent(groupID, userID, groupStatusOf(type), null),
  );

/**
 * The first matching rule wins, so a type must not be listed in two rules for the same role. A
 * type without a rule is ignored.
 */
const RULES: Rule[] = [
  serviceRule('serve_record_start_serve', '服务开始'),
  serviceRule('serve_record_finish_serve', '服务结束'),
  serviceRule('serve_record_cancel_serve', '服务取消'),
  {
    staff: ['sys_serve_record_finish_stage', 'sys_serve_record_change_stage'],
    customer: inChats('serve_record_finish_stage', 'serve_record_change_stage'),
    log: 'NewMessageEvent-阶段变更',
    act: () => VeskApplication.eventBus.fire(new NotifyServerStatusChangedEvent()),
  },
  {
    types: inChats('serve_record_to_be_confirmed_serve', 'serve_record_to_be_confirmed_serve_h5'),
    log: 'NewMessageEvent-申请服务完成',
    // This type has the same form in both apps, yet `changeService` still prefers the ids in
    // `params` for the staff.
    act: notice => changeService(notice, ServiceStatus.toBeConfirmed),
  },
  {
    types: ['group_close_serve_chat_group'],
    log: 'NewMessageEvent-服务群已关闭',
    // The staff's app is told that the group is closed or left, while the other one receives the
    // group's new status.
    act(notice) {
      if (imContext.isServiceApp)
        VeskApplication.eventBus.fire(new CloseOrExitGroupEvent(notice.message.groupID));
      else changeGroup(notice);
    },
  },
  {
    types: ['group_open_serve_chat_group'],
    log: 'NewMessageEvent-服务群已开启',
    // In the staff's app the rule matches and is logged, but fires nothing.
    act: notice => imContext.isUserApp && changeGroup(notice),
  },
  {
    types: ['sys_order_has_debt', 'sys_order_cancel', 'sys_order_auto_cancel', 'sys_order_create'],
    log: 'NewMessageEvent-系统-欠款/订单被取消/订单自动取消/订单创建',
    act: () => VeskApplication.eventBus.fire(new NotifyOrderStatusChangedEvent()),
  },
  {
    types: ['sys_invite_into_chat_group', 'sys_kick_out_chat_group'],
    log: 'NewMessageEvent-系统-被邀请进群/被踢出群-准备调用会话列表接口',
    // The list must be loaded before the event is fired, or the UI would refresh with the old one.
    // If loading fails, `run` logs the error and no refresh follows. Without current chats there
    // is nothing to load and the event is fired at once.
    async act() {
      await chats.current?.getConversationList();
      log('系统-被邀请进群/被踢出群-调用会话列表接口完成，准备刷新UI');
      VeskApplication.eventBus.fire(new ConversationListRefreshEvent());
    },
  },
  {
    customer: [
      'sys_preliminary_apply_fail',
      'sys_preliminary_apply_success',
      'sys_interview_success',
      'sys_interview_fail',
      'sys_settle_in_trv_success',
      'sys_open_account',
    ],
    log: 'NewMessageEvent-系统-初审失败/初审通过/闯关通过/闯关失败/入驻成功/账号开通成功',
    act: () => VeskApplication.eventBus.fire(new NotifyDesignerSettleInStatusChangedEvent()),
  },
  {
    types: inChats('start_live', 'stop_live'),
    // The last argument tells whether the live stream has stopped: true for 'group_stop_live',
    // false for 'single_start_live'.
    act: ({ message: { userID, groupID }, type }) =>
      VeskApplication.eventBus.fire(new PrivateAnchorOffEvent(userID, groupID, type.endsWith('stop_live'))),
  },
  {
    types: inChats('room_call_action'),
    // The second argument is true for a private chat, where the message has a `userID`. The empty
    // object lets missing params reach `int.read` as undefined instead of failing in the
    // destructuring.
    act({ message, content }) {
      const { action, roomId } = paramsOf(content) ?? {};
      VeskApplication.eventBus.fire(
        new ImAudioVideoCallEvent(int.read(action), !!message.userID, int.read(roomId), message.sender),
      );
    },
  },
  {
    types: ['sys_customer_advisory_line_up'],
    log: 'NewMessageEvent-客服咨询排队通知',
    // No params means no event, but params without `queueSize` mean a queue of 0.
    act({ content }) {
      const params = paramsOf(content);
      if (params)
        VeskApplication.eventBus.fire(new CustomerQueueSizeChangedEvent(int.read(params.queueSize ?? 0)));
    },
  },
];

/** Fires the app's events for the platform's notices. */
export class MessageHandler {
  /**
   * `MessageManager` calls this for new messages of any kind, so content that cannot be read as a
   * custom message is simply skipped. It returns without waiting for an action that is still
   * loading.
   */
  static handleNewMessage(message: MessageEntity) {
    const content = CustomMessageUtil.read(message);
    if (!content) return;
    const type = CustomMessageUtil.getCustomMessageType(content);
    // Any user could send a message of this type. Only the platform's own ones are genuine.
    if (type.startsWith('sys_') && message.sender !== PLATFORM) return;
    const { isServiceApp } = imContext;
    // For example, the staff match 'sys_serve_record_start_serve' through `staff`, while customers
    // match 'group_serve_record_start_serve' through `customer`.
    const rule = RULES.find(it => (it.types ?? (isServiceApp ? it.staff : it.customer))?.includes(type));
    if (rule) void run(rule, { message, content, type });
  }
}

/**
 * Catches both thrown errors and rejected promises. A malformed notice therefore ends in the log
 * and does not disturb the caller, which does not await this.
 */
async function run(rule: Rule, notice: Notice) {
  try {
    if (rule.log) log(rule.log);
    await rule.act(notice);
  } catch (error) {
    log(String(error));
  }
}

/** The staff receive notices in the chat with the platform, so `params` contains the group that a notice is about. */
function groupOf({ message, content }: Notice): string | null {
  // False for customers, so the type check below sends them to the message's own group. A missing
  // or non-string id in the staff's app ends there too.
  const id = imContext.isServiceApp && paramsOf(content)?.imGroupId;
  return typeof id === 'string' ? id : message.groupID;
}

/**
 * Works like `groupOf`, but `customerId` is a bare id that `tidOf` turns into a user id of the
 * message service: '7' becomes 'brask_7'.
 */
function userOf({ message, content }: Notice): string | null {
  const id = imContext.isServiceApp && paramsOf(content)?.customerId;
  return typeof id === 'string' ? tidOf(id) : message.userID;
}
