import { MessageEntity, MessageSendFailEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { TextMessageNode } from '@/easy_im/entity/message_node';
import { ImClient } from '@/easy_im/im_client';
import { registerChannelHandler } from '@/platform/native/channel';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { GetLiveStoreNumApi, LikeNumApi, PublicLiveChatHistoryApi } from '../../../api/live_room_apis';
import { RollLiveItem, RollLiveOnePageResEntity } from '../../../entity/live/roll_live_entity';
import { imContext } from '../../../im_context';
import { customNode } from './live_im';
import { LiveRoom } from './live_room';

export const ANNA = 'brask_1001';
export const ANCHOR = 'anchor-88';

/** Advances the fake timers, and runs whatever becomes due. */
export const pass = (time = 0) => jest.advanceTimersByTimeAsync(time);

export const slowly = <T>(time: number, value: T) =>
  new Promise<T>(resolve => setTimeout(() => resolve(value), time));

/** For tests of a live room: fakes the message service and the platform's server, and uses fake timers. */
export function withFakeRoom() {
  const sdk = {
    getLoginUser: jest.fn(),
    getLoginStatus: jest.fn(),
    getGroupMemberList: jest.fn(),
    getGroupMembersInfo: jest.fn(),
    getGroupsInfo: jest.fn(),
    joinGroup: jest.fn(),
    quitGroup: jest.fn(),
    sendMessage: jest.fn(),
  };
  const likes = jest.spyOn(LikeNumApi.prototype, 'start');
  const history = jest.spyOn(PublicLiveChatHistoryApi.prototype, 'start');
  const products = jest.spyOn(GetLiveStoreNumApi.prototype, 'start');
  const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
  const warning = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
  const track = jest.spyOn(VeskEventTracker, 'trackCustomEvent').mockResolvedValue();
  const world = {
    refusal: 0,
    events: [] as object[],
    sent: [] as { to: string; content: Record<string, unknown> }[],
  };
  const open = new Set<LiveRoom>();
  let count = 0;

  const listeners = () => [...ImClient.instance.messageListeners];

  function send({ node, receiver, groupID }: Record<string, string>) {
    const msgID = `${ANNA}-1-${++count}`;
    const content = JSON.parse(node!);
    world.sent.push({ to: receiver ?? groupID!, content: content.data ? JSON.parse(content.data) : content });
    const code = world.refusal;
    setTimeout(() => {
      for (const it of listeners())
        if (code) it.onMessageSendFail?.(MessageSendFailEntity.fromJson({ msgId: msgID, code }));
        else it.onMessageSendSucc?.(MessageEntity.fromJson({ msgID, seq: 5000 + count, node: content }));
    }, 10);
    return msgID;
  }

  function close(room: LiveRoom) {
    if (open.delete(room)) room.dispose();
  }

  beforeAll(() => {
    jest.useFakeTimers({ doNotFake: ['queueMicrotask', 'nextTick'] });
    registerChannelHandler('easy_im', { invoke: (method, args) => sdk[method as keyof typeof sdk](args) });
    Object.assign(imContext, { tid: ANNA, nickName: '安娜' });
    VeskApplication.eventBus.on(Object, event => world.events.push(event));
  });
  beforeEach(() => {
    jest.clearAllMocks();
    Object.assign(world, { refusal: 0, events: [], sent: [] });
    sdk.getLoginUser.mockReturnValue(ANNA);
    sdk.getLoginStatus.mockReturnValue(1);
    sdk.getGroupMemberList.mockReturnValue({ nextSeq: 0, memberInfoList: [] });
    sdk.getGroupMembersInfo.mockReturnValue([{ userID: ANNA, nickName: '安娜' }]);
    sdk.getGroupsInfo.mockReturnValue([{ customInfo: { extensionArr: '[0,0,1.2w,1,0,0,0,0,0,0,21]' } }]);
    sdk.joinGroup.mockReturnValue(null);
    sdk.quitGroup.mockReturnValue(null);
    sdk.sendMessage.mockImplementation(send);
    for (const api of [likes, history, products])
      api.mockResolvedValue({ success: true, result: null } as never);
  });
  afterEach(async () => {
    open.forEach(close);
    await pass(60_000);
  });

  return {
    ...{ sdk, likes, history, products, toast, warning, track, world, close },

    /** Opens a room as the feed does. The id of the live is ten times that of the room. */
    enter(roomId = 88) {
      const liveItem = RollLiveItem.fromJson({
        mediaType: 1,
        roomLiveMediaVO: { roomId, liveId: 10 * roomId },
      });
      const onePageData = new RollLiveOnePageResEntity();
      const room = new LiveRoom({
        liveItem,
        onePageData,
        currentType: 0,
        typeList: [],
        fromRouteName: '/root',
      });
      open.add(room);
      room.open();
      void room.join();
      return room;
    },

    /** Simulates a new text or custom message, from the anchor in the room's group unless `fields` say otherwise. */
    hear(content: string | object, fields: object = {}) {
      const node = typeof content === 'string' ? TextMessageNode.of(content) : customNode(content);
      const seq = ++count;
      const whole = {
        msgID: `a-b-${seq}`,
        seq,
        sender: ANCHOR,
        groupID: 'group88',
        status: MessageStatusEnum.SendSucc,
      };
      const message = MessageEntity.fromJson({ ...whole, node: node.toJson(), ...fields });
      for (const it of listeners()) it.onNewMessage?.(message);
    },

    fired: <E>(type: new (...args: never[]) => E) =>
      world.events.filter((it): it is E & object => it instanceof type),
    tracked: (name: string) =>
      track.mock.calls.filter(([id]) => id === name).map(([, attributes]) => attributes),
  };
}
