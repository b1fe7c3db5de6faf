/*
 * Sends custom analytics events about live rooms. The room's attributes come from one of two
 * places: some methods get a `LiveContext` from the caller, while the shopping events read the
 * room that `enterLive` has stored. `enterLive` therefore has to run first for a shopping event to
 * name the right room. Nothing waits for the tracker, so callers don't learn whether an event was
 * sent.
 */
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

export enum GioMessageSendType {
  TEXT = '文字',
  IMG = '图片',
}

export enum GioMessageSendStatus {
  success = '发送成功',
  failure = '发送失败',
}

/** The room's attributes in analytics events. */
export interface LiveContext {
  /** The id of the room. */
  liveId: string;
  businessType: string;
  liveName: string;
  pageSource: string;
  hostName: string;
  hostId: string;
  /** The id of the live. */
  recordId: string;
}

/**
 * Lets `trackShopping` read the fields without a null check before a first room has been entered.
 */
const NO_ROOM: LiveContext = {
  liveId: '',
  businessType: '',
  liveName: '',
  pageSource: '',
  hostName: '',
  hostId: '',
  recordId: '',
};

const baseGioMap = (room: LiveContext) => ({
  businessType_var: room.businessType,
  pageSource_var: room.pageSource,
  liveId_var: room.liveId,
  liveName_var: room.liveName,
  hostId_var: room.hostId,
  hostName_var: room.hostName,
  recordId_var: room.recordId,
});

const track = (event: string, attributes: Record<string, unknown>) =>
  void VeskEventTracker.trackCustomEvent(event, attributes);

/** The analytics events of public live rooms. Those that may be sent after the user has left get a `room`. */
export class PubLiveGioManage {
  /** The last room that the user has entered. Kept after leaving it. */
  private static room = NO_ROOM;

  static enterLive(room: LiveContext) {
    PubLiveGioManage.room = room;
    track('enterLive', baseGioMap(room));
  }

  static endLive = (room: LiveContext) => track('endLive', baseGioMap(room));

  /**
   * The heartbeat of the room calls this with '3' on each beat, so `duration` is the time since
   * the last event and not a total: 20 beats give 20 events for 60 seconds.
   */
  static liveViewTime = (room: LiveContext, duration: string) =>
    track('liveViewTime', { ...baseGioMap(room), duration_var: duration });

  static liveCall = (room: LiveContext, connectType: string) =>
    track('liveCall', { ...baseGioMap(room), connectType_var: connectType });

  static liveCallTime = (room: LiveContext, connectType: string, duration: string) =>
    track('liveCallTime', { ...baseGioMap(room), connectType_var: connectType, duration_var: duration });

  static liveContentSubmit(
    room: LiveContext,
    content: string,
    type: GioMessageSendType,
    status: GioMessageSendStatus,
  ) {
    // Takes `recordId_var` out of the copy, so that this event has only the other six attributes
    // of the room.
    const { recordId_var: _, ...base } = baseGioMap(room);
    track('LiveContentSubmit', {
      ...base,
      messageType_var: type,
      messageContent_var: content,
      sendStatusVar: status,
    });
  }

  static liveShoppingBagClick = () => PubLiveGioManage.trackShopping('liveShoppingBagClick');

  static liveProductClick = (goodsId: string | null, productName: string) =>
    PubLiveGioManage.trackShopping('liveProductClick', {
      goodsId_var: goodsId,
      productName_var: productName,
    });

  static liveConsultClick = (goodsId: string, productName: string) =>
    PubLiveGioManage.trackShopping('liveConsultClick', {
      goodsId_var: goodsId,
      productName_var: productName,
    });

  /**
   * Sends five attributes of the room, without the business type and page source that `baseGioMap`
   * adds. `product` is spread last, so its value would win if it had a key in common with them.
   * Without it, the event describes the room alone.
   */
  private static trackShopping(event: string, product = {}) {
    const { liveId, liveName, recordId, hostId, hostName } = PubLiveGioManage.room;
    track(event, {
      liveId_var: liveId,
      liveName_var: liveName,
      recordId_var: recordId,
      hostId_var: hostId,
      hostName_var: hostName,
      ...product,
    });
  }
}
