import type { HomeAllTipsInfo } from '@/vesk/entity/home/home_tips_entities';
import type { Json } from '@/vesk_base/entity/record';
import type {
  GetC2CCurrentLiveResEntity,
  GetGroupCurrentLiveResEntity,
} from '@/vesk_im/entity/chat/chat_reply_entities';

import { PrivateRooms } from '../../live/private_rooms';
import { RtcRooms } from '../../rtc/rtc_rooms';
import { chatGroupSeed } from '../../seed/chat/chat_groups';
import type { World } from '../../world';

/** The fields of `/_test/invite`. People are given by their account names, such as "anna". */
interface Invitation {
  /** The user who is invited. */
  user: string;
  /** The host who opens a private video room in a group with the user. */
  live?: string;
  /** The host who opens a private video room in the one-to-one chat with the user. */
  chat?: string;
  /** True: the host does not greet the guest or share a plan by itself. */
  quiet?: boolean;
  /** Ends all rooms to which the user is invited. */
  end?: boolean;
}

/** The fields of `/_test/private_live`. All that are given take effect. People are given by their account names. */
interface Wish {
  host: string;
  /** True opens a room of the host, for the group `groupID` or for the user `guest`; false ends it. */
  living?: boolean;
  groupID?: string;
  guest?: string;
  /** A text that the host writes in the chat. */
  say?: string;
  /** Switches the camera of the host or of `member`. */
  camera?: boolean;
  /** The simulated member to whom `camera` and `share` apply; the host if omitted. */
  member?: string;
  /** Starts or stops sharing a plan. */
  share?: boolean;
}

/** The private video rooms: the user's invitations, and the switches for the simulated hosts. */
export default function invitations(world: World) {
  const { api, accounts, im, server } = world;
  const rooms = PrivateRooms.of(world);
  const tidOf = (name: string) => accounts.named(name)?.tid ?? name;

  api.post('home/queryAllTips', ({ user }): Json<HomeAllTipsInfo> => {
    const waiting = rooms.for(user.tid).map(it => ({ ...it, ...rooms.hostOf(it), liveId: it.roomId }));
    return {
      lives: waiting.flatMap(
        ({ groupID: groupId, hostId, hostName, hostFaceUrl, jobName, liveId, roomId }) =>
          groupId ? { groupId, hostId, hostName, hostFaceUrl, jobName, liveId, roomId } : [],
      ),
      chatSingles: waiting.flatMap(
        ({ groupID, host: tid, hostName: userName, hostFaceUrl: avatar, liveId, roomId }) =>
          groupID ? [] : { userId: Number(tid.replace('brask_', '')), tid, userName, avatar, liveId, roomId },
      ),
      debts: [],
      refunds: [],
    };
  });

  api.get('chatSingle/getRoomLiveInfo', (call): Json<GetC2CCurrentLiveResEntity> => {
    const live = rooms.for(call.user.tid).find(it => !it.groupID && it.host === call.text('targetTid'));
    if (!live) return { living: false };
    const { hostName: callerName, hostFaceUrl: callerAvatar } = rooms.hostOf(live);
    return { living: true, roomId: live.roomId, liveId: live.roomId, callerName, callerAvatar };
  });

  api.any('live/personal/:groupId', (call): Json<GetGroupCurrentLiveResEntity> | null => {
    const groupId = call.text('groupId');
    const live = rooms.for(call.user.tid).find(it => it.groupID === groupId);
    if (!live) return null;
    return { ...rooms.hostOf(live), roomId: String(live.roomId), liveId: String(live.roomId), groupId };
  });

  /** A group chat that both people are in. It is created if there is none. */
  function groupOf(host: string, guest: string) {
    const own = `live_${host}_${guest}`;
    const hasBoth = (groupID: string) =>
      [host, guest].every(tid => im.book.group(groupID)?.members.some(it => it.userID === tid));
    const known = [...chatGroupSeed().map(it => it.imGroupId), own].find(hasBoth);
    return known ?? im.createGroup({ groupID: own, groupName: '视频咨询' }, [host, guest]).groupID;
  }

  /** Invites a user to a private video room, or ends such rooms. */
  server.post<{ Body: Invitation }>('/_test/invite', async ({ body }, reply) => {
    const guest = accounts.named(body.user)?.tid;
    const host = accounts.named(body.live ?? body.chat ?? body.user)?.tid;
    if (!guest || !host) return reply.code(404).send('There is no account with this name');
    if (body.end) for (const live of rooms.for(guest)) rooms.end(live);
    if (body.end || host === guest) return {};
    return rooms.open({
      host,
      isQuiet: body.quiet,
      ...(body.live ? { groupID: groupOf(host, guest) } : { guest }),
    });
  });

  /** Controls the host of a private video room. Returns the room, its members and the marks on the shared plan. */
  server.post<{ Body: Wish }>('/_test/private_live', async ({ body: wish }, reply) => {
    const host = tidOf(wish.host);
    if (wish.living) rooms.open({ host, groupID: wish.groupID, guest: wish.guest && tidOf(wish.guest) });
    const live = rooms.lives.find(it => it.host === host);
    if (!live) return reply.code(404).send(`${wish.host} has no room`);
    if (wish.say) rooms.say(live, wish.say);
    rooms.play(live, tidOf(wish.member ?? host), wish);
    if (wish.living === false) rooms.end(live);
    return { ...live, members: RtcRooms.of(world).members(live.roomId), marks: rooms.marksIn(live.roomId) };
  });
}
