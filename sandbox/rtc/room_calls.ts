import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import type { RoomCall } from '@/vesk/entity/home/home_tips_entities';
import type { Json } from '@/vesk_base/entity/record';
import { AudioVideoActionType, TrcImCallType } from '@/vesk_im/entity/calls/audio_video_signaling_entity';
import { RtcActionType } from '@/vesk_im/entity/calls/call_entities';

import { People } from '../books/people';
import { fail } from '../call';
import { now } from '../clock';
import type { World } from '../world';
import { RtcRooms } from './rtc_rooms';

const VIDEO = 2;
/** Milliseconds until a simulated caller gives up. */
const WAIT = 60_000;
/** Milliseconds until the sandbox ends an unanswered call, in case the caller's app has not reported its end. */
const LONGEST_RING = WAIT + 15_000;
/** Milliseconds that an app has to report why the call has ended, after it has left the room. */
const REPORT_TIME = 3000;
const KEPT_CALLS = 100;

interface RoomCallState {
  roomId: number;
  /** 1 voice, 2 video. */
  type: number;
  caller: string;
  callee: string;
  groupID: string | null;
  joinTime?: number;
  isOver?: boolean;
  /** The participant whom the sandbox simulates. */
  played?: string;
}

const all = new WeakMap<object, RoomCalls>();

const takesPart = (call: RoomCallState, tid: string) => call.caller === tid || call.callee === tid;
const otherOf = (call: RoomCallState, tid: string) => (tid === call.caller ? call.callee : call.caller);

function clockText(milliseconds: number) {
  const text = new Date(Math.max(milliseconds, 0)).toISOString().slice(11, 19);
  return text.replace(/^00:/, '');
}

/** The calls between two people. They are not stored, because they end with the sandbox. */
export class RoomCalls {
  static of(world: World): RoomCalls {
    if (!all.has(world.server)) all.set(world.server, new RoomCalls(world));
    return all.get(world.server)!;
  }

  private calls: RoomCallState[] = [];
  /** Starts above the ids of live rooms, and of calls from an earlier run of the sandbox. */
  private lastRoomId = Math.floor(Date.now() / 1000);
  private readonly rooms;
  private readonly people;

  private constructor(private readonly world: World) {
    this.people = new People(world);
    const rooms = (this.rooms = RtcRooms.of(world));
    rooms.wasReset.listen(() => (this.calls = []));
    rooms.guards.push(({ roomId, userId }) => {
      const call = this.find(roomId);
      return !call || takesPart(call, userId);
    });
    rooms.left.listen(({ roomId, userId }) => {
      const call = this.find(roomId);
      const isBack = () => rooms.members(roomId).some(it => it.userId === userId);
      if (call) this.later(call, REPORT_TIME, () => isBack() || this.end(call, RtcActionType.HangUp));
    });
  }

  /** The user's ringing or running call. */
  of(tid: string) {
    return this.calls.find(it => !it.isOver && takesPart(it, tid));
  }

  /** Starts a call, or returns null if one of the two people is in another one. */
  reserve(wish: Omit<RoomCallState, 'roomId'>): RoomCallState | null {
    if (this.of(wish.caller) || this.of(wish.callee)) return null;
    const call: RoomCallState = { ...wish, roomId: ++this.lastRoomId };
    this.calls = [call, ...this.calls.filter((it, index) => !it.isOver || index < KEPT_CALLS)];
    // Ends an unanswered call. Only `HangUp` stops the ringing of the other app in every kind of chat.
    const areBothIn = () => this.rooms.members(call.roomId).length === 2;
    this.later(call, LONGEST_RING, () => areBothIn() || this.end(call, RtcActionType.HangUp));
    return call;
  }

  /** Handles an app's report about its call. Both apps report the end of a call; only the first report counts. */
  report(roomId: number, tid: string, action: RtcActionType) {
    const call = this.find(roomId);
    if (!call || !takesPart(call, tid)) fail(404, '通话不存在');
    if (action !== RtcActionType.JOIN) return this.end(call, action);
    if (tid === call.callee) call.joinTime ??= now();
  }

  /** Returns the user's current call, for an app that has missed the signal of the incoming call. */
  tipFor(tid: string): Json<RoomCall> | undefined {
    const call = this.of(tid);
    if (!call) return undefined;
    const { nickName, faceUrl } = this.world.im.book.person(call.caller)!;
    return {
      callerAvatar: faceUrl,
      callerId: Number(call.caller.replace('brask_', '')),
      callerName: nickName,
      callerTid: call.caller,
      isJoining: call.joinTime !== undefined,
      roomId: call.roomId,
      type: call.type,
      typeName: call.type === VIDEO ? '视频通话' : '语音通话',
    };
  }

  /** Simulates a call from `caller`, with the same signals as an app. */
  dial(caller: string, callee: string, isVideo: boolean) {
    const call = this.reserve({ caller, callee, type: isVideo ? VIDEO : 1, groupID: null });
    if (!call) return null;
    this.play(call, caller);
    const { nickName, faceUrl } = this.world.im.book.person(caller)!;
    this.signal(call, caller, {
      actionType: AudioVideoActionType.initiateCall,
      callType: isVideo ? TrcImCallType.video : TrcImCallType.audio,
      userName: nickName,
      avatarAddress: faceUrl,
    });
    this.later(call, WAIT, () => call.joinTime ?? this.putDown(call, caller, RtcActionType.TIMEOUT));
    return call;
  }

  /** Simulates that the callee answers. */
  answer(call: RoomCallState) {
    this.play(call, call.callee);
    call.joinTime ??= now();
  }

  /** Simulates that one participant cancels, refuses or hangs up. */
  putDown(call: RoomCallState, tid: string, cancellation = RtcActionType.CANCEL) {
    if (call.joinTime !== undefined) return this.end(call, RtcActionType.HangUp);
    const isCaller = tid === call.caller;
    const actionType = isCaller ? AudioVideoActionType.cancelCall : AudioVideoActionType.refuseCall;
    this.signal(call, tid, { actionType });
    this.end(call, isCaller ? cancellation : RtcActionType.REFUSE);
  }

  private find(roomId: number) {
    return this.calls.find(it => it.roomId === roomId);
  }

  private play(call: RoomCallState, tid: string) {
    call.played = tid;
    const film = this.people.videoOf(tid);
    this.rooms.play(call.roomId, tid, { audio: film, video: call.type === VIDEO && film });
  }

  private signal(call: RoomCallState, userId: string, signal: object) {
    const data = JSON.stringify({ ...signal, userId, roomId: call.roomId, type: 'signaling_message' });
    this.world.im.invite(userId, [otherOf(call, userId)], data);
  }

  /** Ends the call and adds a message about it to the chat: from the system in a group, otherwise from the caller. */
  private end(call: RoomCallState, action: RtcActionType) {
    if (call.isOver) return;
    call.isOver = true;
    const { im, store } = this.world;
    const { roomId, caller, callee, groupID, played, joinTime = now() } = call;
    if (played) this.rooms.remove(roomId, played);
    // One of the two people may have left the group meanwhile.
    const isInGroup = im.book.group(groupID)?.members.filter(it => takesPart(call, it.userID)).length === 2;
    const data = JSON.stringify({
      type: `${isInGroup ? 'group' : 'single'}_room_call_action`,
      params: { action, roomId, callType: call.type, duration: clockText(now() - joinTime) },
    });
    const node = { nodeType: NodeType.Custom, data };
    if (isInGroup) im.send('administrator', { groupID, node });
    else im.send(caller, { receiver: callee, node, isWrittenFor: true });
    store.save();
  }

  private later(call: RoomCallState, time: number, action: () => unknown) {
    setTimeout(() => this.calls.includes(call) && !call.isOver && action(), time).unref();
  }
}
