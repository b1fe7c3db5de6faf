import { setTimeout as sleep } from 'node:timers/promises';

import type { Anchor } from '../../live/anchor';
import { Anchors } from '../../live/anchors';
import { RtcRooms } from '../../rtc/rtc_rooms';
import { CHATTER, extensionOf, FANS } from '../../seed/live/live_chats';
import { liveSeed } from '../../seed/live/lives';
import type { World } from '../../world';

/** Milliseconds between two simulated events in a room. */
const PACE = 4000;
const SHARED_SCREEN = '{storage}cases/living_room_japandi_wide.webp';

/** The fields of `/_test/anchor`. All that are given take effect. People are given by account name or chat id. */
interface Wish {
  /** The live room; 88001 if omitted. */
  roomId?: number;
  /** True: the simulated anchor and viewers start nothing by themselves. They only react to apps and to this switch. */
  quiet?: boolean;
  /** Sends a text or any JSON to the room, or only to the user `to`; from the anchor, or from the user `from`. */
  say?: string | object;
  to?: string;
  from?: string;
  /** Puts this viewer into the queue for co-streaming. */
  apply?: string;
  /** Lets this viewer co-stream. */
  admit?: string;
  /** Invites this viewer to co-stream. */
  invite?: string;
  /** Withdraws the invitation of this viewer. */
  withdraw?: string;
  /** Removes this viewer from the queue. */
  dequeue?: string;
  /** Ends the co-streaming of this viewer. */
  hangUp?: string;
  /** Forbids this viewer to write in the room. */
  mute?: string;
  unmute?: string;
  /** Starts or stops sharing the anchor's screen. */
  share?: boolean;
  /** The layout of the room's video, one of `SHARE_TYPES`. Sets `applications` back to true if that is omitted. */
  shareType?: string;
  /** Whether viewers may apply to co-stream. Sets `shareType` back to the room's default if that is omitted. */
  applications?: boolean;
  /** The URL of a video that the room shows instead of its own stream; empty for its own stream. */
  liveUrl?: string;
  /** The notice above the chat, such as `{ "type": 1, "content": "Hello" }`; null removes it. */
  notice?: object | null;
  /** Deletes the messages with this text. */
  delete?: string;
  /** Presents the product variant with this id in the chat. */
  product?: number;
  /** Lets the simulated viewers write this many messages. The request is answered after the last message. */
  flood?: { perSecond: number; seconds: number };
}

/** Simulates the anchors of the public live rooms, because the app has only the viewers' pages. */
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

  /** Controls the anchor of a live room. Returns its viewers, and what their apps have signalled to the anchor. */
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
