import { BUSY_ROOM, RtcActionType } from '@/vesk_im/entity/calls/call_entities';

import { fail } from '../../call';
import { RoomCalls } from '../../rtc/room_calls';
import type { World } from '../../world';

/** The fields of `/_test/call`. People are given by their account names, such as "anna". */
interface Wish {
  /** The user who is called, or whose current call is to be answered or ended. */
  user: string;
  /** Starts a call from this person to the user. */
  from?: string;
  /** Whether the new call is a video call. */
  video?: boolean;
  /** Answers the user's outgoing call. */
  answer?: boolean;
  /** Cancels, refuses or hangs up the user's call on the other side. */
  end?: boolean;
}

/** Voice and video calls between two people. */
export default function roomCalls(world: World) {
  const { api, accounts, im, server } = world;
  const calls = RoomCalls.of(world);

  api.post('roomCall/initRoom', call => {
    const [caller, callee, type] = [call.user.tid, call.text('calledId'), call.int('type')];
    const groupID = call.text('groupId', null);
    if (!im.book.person(callee)) fail(404, '用户不存在');
    if (callee === caller || ![1, 2].includes(type)) fail(400, '参数错误');
    const isMember = (tid: string) => im.book.group(groupID)?.members.some(it => it.userID === tid);
    if (groupID && ![caller, callee].every(isMember)) fail(403, '对方不在该群');
    return { roomId: calls.reserve({ caller, callee, type, groupID })?.roomId ?? BUSY_ROOM };
  });

  api.post('roomCall/:roomId/action', call => {
    const action = call.int('action');
    if (action < RtcActionType.CANCEL || action > RtcActionType.REFUSE) fail(400, '参数错误: action');
    if (call.text('tid') !== call.user.tid) fail(403, '只能操作本人的通话');
    calls.report(call.int('roomId'), call.user.tid, action);
  });

  api.post('home/queryTips/5', ({ user }) => ({ roomCall: calls.tipFor(user.tid) }));

  /** Simulates the other side of a user's call: calls the user, answers or hangs up. Returns the id of the room. */
  server.post<{ Body: Wish }>('/_test/call', async ({ body }, reply) => {
    const [user, from] = [body.user, body.from ?? body.user].map(name => accounts.named(name)?.tid);
    if (!user || !from) return reply.code(404).send('There is no account with this name');
    const call = body.from ? calls.dial(from, user, !!body.video) : calls.of(user);
    if (!call) return reply.code(409).send(body.from ? 'The line is busy' : 'There is no call');
    if (body.answer) calls.answer(call);
    if (body.end) calls.putDown(call, user === call.caller ? call.callee : call.caller);
    return { roomId: call.roomId };
  });
}
