/*
 * Turns calls from the chat into analytics events. Each method passes its arguments under a fixed
 * event name to `track`, which drops empty values and renames the rest, while events about calls
 * first pass a check for a chat id. Nothing is returned or awaited, and no state or timer is kept
 * here, so callers have to repeat the periodic events themselves.
 */
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

type Value = string | null | undefined;

interface Call {
  chatId: Value;
  /** "音频" or "视频". */
  connectType: string;
  serviceId?: Value;
}

interface Wait {
  chatId: Value;
  /** In whole seconds. */
  duration: string;
  serviceId: Value;
}

/** Leaves out empty attributes. */
function track(eventId: string, attributes: Record<string, Value>) {
  // Drops null, undefined and empty strings. A duration of "0" is a non-empty string and is kept.
  const known = Object.entries(attributes).filter(([, value]) => value);
  // For example, a `chatId` of "a" and a `serviceId` of null become just `chatId_var: "a"`.
  const variable = Object.fromEntries(known.map(([name, value]) => [`${name}_var`, value]));
  void VeskEventTracker.trackCustomEvent(eventId, variable);
}

/**
 * Without a chat id the whole event is dropped, whereas other events are sent without that
 * attribute.
 */
const trackCall = (eventId: string, call: Call, more = {}) => {
  if (call.chatId) track(eventId, { ...call, ...more });
};

/** Analytics events about how customers reach the customer service and how quickly it answers. */
export class CustomerChatGioManager {
  static immConsult = (args: { serviceSource: string; businessType?: Value }) =>
    track('immConsult', { ...args });
  static startServiceSession = (args: { chatId: Value; chatStartType: string }) =>
    track('startServiceSession', { ...args });
  static chatFirstEnter = (chatId: Value) => track('chatFirstEnter', { chatId });
  static chatEnd = (chatId: Value) => track('chatEnd', { chatId });

  static chatStartWait = (args: Wait) => track('chatStartWait', { ...args });
  static serviceFirstRespondTime = (args: Wait) => track('serviceFirstRespondTime', { ...args });
  static serviceRespondTime = (args: Wait) => track('serviceRespondTime', { ...args });
  /** Call this every five seconds. */
  static serviceSessionTime = (args: { chatId: Value; serviceId: Value }) =>
    track('serviceSessionTime', { ...args, duration: '5' });

  static serviceMessageSend = (args: {
    chatId: Value;
    messageContent?: Value;
    messageId?: Value;
    messageType: string;
    serviceId?: Value;
    orderCode?: Value;
    orderPrice?: Value;
  }) => track('serviceMessageSend', { ...args });

  static startServiceCall = (call: Call) => trackCall('startServiceCall', call);
  static endServiceCall = (call: Call) => trackCall('endServiceCall', call);
  /** Call this every thirty seconds. */
  static serviceCallTime = (call: Call) => trackCall('serviceCallTime', call, { duration: '30' });
}
