import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import type { Json } from '@/vesk_base/entity/record';
import type {
  GetC2CCurrentLiveResEntity,
  GetGroupCurrentLiveResEntity,
} from '@/vesk_im/entity/chat_reply_entities';

import { fail } from '../call';
import { Chat } from '../im/chat_book';
import type { World } from '../world';

/** A video service that somebody of the staff has opened, in a group or for one guest. */
interface PrivateLive {
  roomId: number;
  host: string;
  groupID?: string;
  guest?: string;
}

/** What a chat asks when it opens, and what begins from it. */
export default function chatOpenings(world: World) {
  const { api, accounts, im, server, store } = world;
  const rooms = store.open('private_rooms', () => ({ lastId: 70_000, lives: [] as PrivateLive[] }));
  const person = (tid: string) => im.book.person(tid) ?? fail(404, '用户不存在');

  /** Somebody of the staff greets a customer who has never written to him. */
  api.post('chatSingle/open', call => {
    const tid = `brask_${call.text('targetBraskId')}`;
    const content = `您好，我是${person(tid).nickName}，请问有什么可以帮您？`;
    const isStaff = accounts.all.find(it => it.tid === tid)?.roleVOList?.length;
    if (isStaff && !im.book.messages(new Chat(call.user.tid, `c2c_${tid}`)).length)
      im.send(tid, { receiver: call.user.tid, node: { nodeType: NodeType.Text, content } });
  });

  /** No phone is woken from here; the push stands in the log of requests. */
  api.post('mpush', call => void person(`brask_${call.int('userId')}`));

  api.get('chatSingle/getRoomLiveInfo', (call): Json<GetC2CCurrentLiveResEntity> => {
    const host = call.text('targetTid');
    const live = rooms.lives.find(it => it.host === host && it.guest === call.user.tid);
    if (!live) return { living: false };
    const { nickName, faceUrl } = person(host);
    return {
      living: true,
      roomId: live.roomId,
      liveId: live.roomId,
      callerName: nickName,
      callerAvatar: faceUrl,
    };
  });

  api.any('live/personal/:groupId', (call): Json<GetGroupCurrentLiveResEntity> | null => {
    const groupId = call.text('groupId');
    const isMember = im.book.group(groupId)?.members.some(it => it.userID === call.user.tid);
    const live = rooms.lives.find(it => it.groupID === groupId);
    if (!live || !isMember) return null;
    const { nickName, faceUrl } = person(live.host);
    const roomId = String(live.roomId);
    const jobName = accounts.all.find(it => it.tid === live.host)?.roleVOList?.[0]?.name;
    return {
      roomId,
      liveId: roomId,
      groupId,
      hostId: live.host,
      hostName: nickName,
      hostFaceUrl: faceUrl,
      jobName,
    };
  });

  /** Begins or ends a host's video service; people go by their account names. */
  server.post<{ Body: Omit<PrivateLive, 'roomId'> & { living: boolean } }>(
    '/_test/private_live',
    async ({ body }) => {
      const tidOf = (name: string) => accounts.named(name)?.tid ?? name;
      const { groupID, living } = body;
      const host = tidOf(body.host);
      const guest = body.guest && tidOf(body.guest);
      rooms.lives = rooms.lives.filter(it => it.host !== host);
      if (living) rooms.lives.push({ roomId: ++rooms.lastId, host, groupID, guest });
      const type = `${groupID ? 'group' : 'single'}_${living ? 'start' : 'stop'}_live`;
      const data = JSON.stringify({ type, params: { hostName: person(host).nickName } });
      im.send(host, { groupID, receiver: guest, node: { nodeType: NodeType.Custom, data } });
      return {};
    },
  );
}
