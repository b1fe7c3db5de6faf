import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import type { Json } from '@/vesk_base/entity/record';
import type { ChatSingles, Lives } from '@/vesk/entity/home/home_tips_entities';

import type { World } from '../world';

interface Tips {
  lives: Json<Lives>[];
  chatSingles: Json<ChatSingles>[];
}

interface Wish {
  /** Who is invited, by account name, as are those who invite. */
  user: string;
  /** Opens a private video room for the user: as a host, or from the chat of the two. */
  live?: string;
  chat?: string;
  /** All who have invited the user give up. */
  end?: boolean;
}

/** Who waits for the user in a private video room. */
export default function invitations({ api, accounts, im, server, store }: World) {
  const all = store.open<Record<string, Tips>>('invitations', () => ({}));
  const tipsOf = (id: number) => (all[id] ??= { lives: [], chatSingles: [] });
  let rooms = 500;

  api.post('home/queryAllTips', ({ user }) => {
    const { lives, chatSingles } = tipsOf(user.id);
    return { lives, chatSingles, debts: [], refunds: [] };
  });

  server.post<{ Body: Wish }>('/_test/invite', async ({ body }, reply) => {
    const guest = accounts.named(body.user);
    const host = accounts.named(body.live ?? body.chat ?? body.user);
    if (!guest || !host) return reply.code(404).send('Nobody is called so');
    const tips = tipsOf(guest.id);
    const roomId = ++rooms;
    const { name, avatar, tid, id } = host;

    if (body.live)
      tips.lives.unshift({
        groupId: `live_${roomId}`,
        hostFaceUrl: avatar,
        hostId: tid,
        hostName: name,
        jobName: '设计师',
        liveId: roomId,
        roomId,
      });
    if (body.chat)
      tips.chatSingles.unshift({ userId: id, avatar, liveId: roomId, roomId, userName: name, tid });
    if (body.end) all[guest.id] = { lives: [], chatSingles: [] };

    // The app hears of a room, not of what waits there.
    const type = body.end ? 'single_stop_live' : 'single_start_live';
    const data = JSON.stringify({ type, params: { roomId } });
    im.send(tid, { receiver: guest.tid, node: { nodeType: NodeType.Custom, data } });
    return {};
  });
}
