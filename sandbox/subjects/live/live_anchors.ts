import { setTimeout as sleep } from 'node:timers/promises';

import type { Anchor } from '../../live/anchor';
import { Anchors } from '../../live/anchors';
import { RtcRooms } from '../../rtc/rtc_rooms';
import { CHATTER, extensionOf, FANS } from '../../seed/live/live_chats';
import { liveSeed } from '../../seed/live/lives';
import type { World } from '../../world';

/** Milliseconds between two things that happen in a room. */
const PACE = 4000;
const SHARED_SCREEN = '{storage}cases/living_room_japandi_wide.webp';

/** What the anchor of a room is to do. People are named by their account or their id. All that is given happens. */
interface Wish {
  roomId?: number;
  /** She does nothing by herself, and nobody talks. */
  quiet?: boolean;
  /** A text or any JSON: to the group, or to the person `to`; in her name, or in that of `from`. */
  say?: string | object;
  to?: string;
  from?: string;
  /** Puts somebody into the queue, or on the air. */
  apply?: string;
  admit?: string;
  invite?: string;
  withdraw?: string;
  dequeue?: string;
  hangUp?: string;
  mute?: string;
  unmute?: string;
  share?: boolean;
  /** These two together make the room's state; "21" is a share type. */
  shareType?: string;
  applications?: boolean;
  liveUrl?: string;
  /** Null takes it away. */
  notice?: object | null;
  /** The text of the messages that are to go. */
  delete?: string;
  /** The number of a product's variant. */
  product?: number;
  /** The fans write this much; the answer waits for the end. */
  flood?: { perSecond: number; seconds: number };
}

/** The anchors' side of the public live rooms, for which the app has no pages. */
export default function liveAnchors(world: World) {
  const { im, accounts, server, store } = world;
  const anchors = Anchors.of(world);
  const rooms = RtcRooms.of(world);

  im.isMuted = chat => !!anchors.find(chat.groupID ?? chat.userID)?.muted.has(chat.viewer);
  im.sent.listen(({ chat, message }) => anchors.find(chat.userID)?.hear(chat.viewer, message));
  im.joined.listen(({ groupID }) => anchors.find(groupID)?.greet());
  rooms.left.listen(({ roomId, userId }) => anchors.find(roomId)?.onLeft(userId));
  rooms.entered.listen(({ roomId, userId }) => anchors.find(roomId)?.onEntered(userId));

  const pace = setInterval(() => anchors.known.forEach(it => it.liven()), PACE).unref();
  server.addHook('onClose', async () => clearInterval(pace));

  server.post<{ Body: Wish }>('/_test/anchor', async ({ body: wish }, reply) => {
    const { roomId = 88001, shareType, applications, liveUrl, notice } = wish;
    const anchor = anchors.find(roomId);
    if (!anchor) return reply.code(404).send(`The room ${roomId} is not on the air`);
    const idOf = (name: string) => accounts.named(name)?.tid ?? name;

    anchor.isQuiet = wish.quiet ?? anchor.isQuiet;
    if (wish.mute) anchor.muted.add(idOf(wish.mute));
    if (wish.unmute) anchor.muted.delete(idOf(wish.unmute));
    if (wish.say) anchor.say(wish.say, { from: idOf(wish.from ?? anchor.id), to: wish.to && idOf(wish.to) });
    for (const step of ['apply', 'admit', 'invite'] as const) if (wish[step]) anchor[step](idOf(wish[step]));
    for (const how of ['withdraw', 'dequeue', 'hangUp'] as const)
      if (wish[how]) anchor.dismiss(idOf(wish[how]), how);
    if (wish.share !== undefined) anchor.share(wish.share && SHARED_SCREEN);
    if (wish.delete) anchor.delete(wish.delete);
    if (wish.product) anchor.showProduct(wish.product);

    const { groupID, viewers, signals, heartbeats } = anchor;
    if (shareType !== undefined || applications !== undefined) {
      const show = store.open('lives', liveSeed).find(it => it.roomId === roomId)!;
      im.changeGroup(groupID, {
        customInfo: { extensionArr: extensionOf(show, { shareType, applications }) },
      });
    }
    if (liveUrl !== undefined) im.changeGroup(groupID, { customInfo: { liveUrl } });
    if (notice !== undefined) im.changeGroup(groupID, { notification: notice ? JSON.stringify(notice) : '' });
    if (wish.flood) await flood(anchor, wish.flood);
    return { viewers, signals, heartbeats, members: rooms.members(roomId) };
  });
}

async function flood(anchor: Anchor, { perSecond, seconds }: NonNullable<Wish['flood']>) {
  const start = Date.now();
  for (let count = 1; count <= perSecond * seconds; count++) {
    anchor.say(`${CHATTER[count % CHATTER.length]} ${count}`, { from: FANS[count % FANS.length] });
    const ahead = start + (count * 1000) / perSecond - Date.now();
    if (ahead > 0) await sleep(ahead);
  }
}
