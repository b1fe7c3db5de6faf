import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import {
  ApplicationAction,
  CallAction,
  LiveMessageType as Type,
} from '@/vesk_im/entity/live/live_message_entities';

import { now } from '../clock';
import { Chat } from '../im/chat_book';
import type { MessageService } from '../im/message_service';
import type { Message, Node } from '../im/types';
import type { RtcRooms } from '../rtc/rtc_rooms';
import { anchorOfRoom, CHATTER, FANS, groupOfRoom, NOTICE, talksOf } from '../seed/live/live_chats';
import { videoOf, type Show } from '../seed/live/lives';
import { findSku, nameOf } from '../seed/shop/products';

/** Milliseconds until the anchor invites the first viewer in the queue, and until an invitation expires. */
const INVITATION_DELAY = 4000;
const INVITATION_TIMEOUT = 20_000;
/** The products that the simulated anchor presents in the chat. */
const PRODUCTS = [31, 41, 82];

let sent = 0;

/** Simulates the anchor of a live room, and some of its viewers. */
export class Anchor {
  readonly id: string;
  readonly groupID: string;
  /** True: the simulated anchor and viewers start nothing by themselves. They only react to apps and to tests. */
  isQuiet = false;
  readonly muted = new Set<string>();
  /** The signals from the viewers' apps, except for heartbeats, which `heartbeats` counts. */
  readonly signals: { from: string; type: unknown; action: unknown }[] = [];
  readonly heartbeats: Record<string, number> = {};

  private queue: string[] = [];
  /** The viewers who are co-streaming. */
  private onAir: string[] = [];
  /** Viewers whose app left the room while they were co-streaming, for example after a lost connection. */
  private readonly lost = new Set<string>();
  private invited: string | null = null;
  private timer?: ReturnType<typeof setTimeout>;
  private turn = 0;

  constructor(
    readonly show: Show,
    private readonly im: MessageService,
    private readonly rooms: RtcRooms,
  ) {
    this.id = anchorOfRoom(show.roomId);
    this.groupID = groupOfRoom(show.roomId);
  }

  /** The viewers with an account, whether their app is still connected or not. */
  get viewers() {
    const members = this.im.book.group(this.groupID)?.members ?? [];
    return members.map(it => it.userID).filter(it => this.im.book.isAccount(it));
  }

  end() {
    clearTimeout(this.timer);
    for (const { userId } of this.rooms.members(this.show.roomId))
      this.rooms.remove(this.show.roomId, userId);
  }

  /** Sends a text or a custom message. The id has the three parts that the app needs to delete the message later. */
  say(content: string | object, { from = this.id, to = '' } = {}) {
    const node: Node =
      typeof content === 'string'
        ? { nodeType: NodeType.Text, content }
        : { nodeType: NodeType.Custom, data: JSON.stringify(content) };
    const msgID = `${this.show.roomId}-${now()}-${++sent}`;
    this.im.send(from, { ...(to ? { receiver: to } : { groupID: this.groupID }), node, msgID });
  }

  /** Sends the room's current state again when a viewer has joined. Otherwise apps are told only about changes. */
  greet() {
    if (!this.isQuiet) this.im.changeGroup(this.groupID, { notification: JSON.stringify(NOTICE) });
    if (this.queue.length) this.setQueue(this.queue);
    if (this.onAir.length) this.setOnAir(this.onAir);
  }

  hear(from: string, { node }: Message) {
    const { type, action } = contentOf(node);
    if (type === Type.heartbeat) return void (this.heartbeats[from] = (this.heartbeats[from] ?? 0) + 1);
    this.signals.push({ from, type, action });
    if (type === Type.application && action === ApplicationAction.apply) this.apply(from);
    else if (type === Type.call && action === CallAction.accept) this.admit(from);
    else if (type === Type.application || type === Type.call) this.forget(from);
  }

  apply(userId: string) {
    if (this.queue.includes(userId)) return;
    this.say({ type: Type.applicants, users: [this.describe(userId)] });
    this.setQueue([...this.queue, userId]);
    if (this.queue.length === 1 && !this.invited) this.turnToNext();
  }

  invite(userId: string) {
    this.invited = userId;
    this.lost.delete(userId);
    this.say({ type: Type.call, action: CallAction.invite }, { to: userId });
    this.after(INVITATION_TIMEOUT, () => this.dismiss(userId, 'withdraw'));
  }

  /** Withdraws a viewer's invitation, removes the viewer from the queue, or ends the viewer's co-streaming. */
  dismiss(userId: string, how: 'withdraw' | 'dequeue' | 'hangUp') {
    const signal =
      how === 'dequeue'
        ? { type: Type.application, action: ApplicationAction.withdraw }
        : { type: Type.call, action: CallAction[how] };
    this.say(signal, { to: userId });
    this.forget(userId);
  }

  /** Lets a viewer co-stream. A simulated viewer has no camera, and sends a video file instead. */
  admit(userId: string) {
    const { roomId } = this.show;
    const film = (show: Show) => `{storage}live/${videoOf(show)}.mp4`;
    this.rooms.play(roomId, this.id, { video: film(this.show), audio: film(this.show), volume: 60 });
    if (FANS.includes(userId))
      this.rooms.play(roomId, userId, { video: '{storage}videos/site_visit.mp4', audio: true });
    this.forget(userId, { leavesAir: false });
    this.setOnAir([...new Set([...this.onAir, userId])]);
  }

  share(screen: string | false) {
    this.rooms.play(this.show.roomId, this.id, { screen });
  }

  /** Removes a viewer from the queue, clears the invitation and, unless `leavesAir` is false, ends the co-streaming. */
  forget(userId: string, { leavesAir = true } = {}) {
    if (leavesAir && this.onAir.includes(userId)) {
      this.setOnAir(this.onAir.filter(it => it !== userId));
      if (FANS.includes(userId)) this.rooms.remove(this.show.roomId, userId);
    }
    if (this.queue.includes(userId)) this.setQueue(this.queue.filter(it => it !== userId));
    if (this.invited === userId) this.invited = null;
    if (!this.invited) this.turnToNext();
  }

  onLeft(userId: string) {
    if (this.onAir.includes(userId)) this.lost.add(userId);
    this.forget(userId);
  }

  /** Tells an app that reconnects too late to hang up, because the app still believes that it is co-streaming. */
  onEntered(userId: string) {
    if (this.lost.delete(userId)) this.dismiss(userId, 'hangUp');
  }

  /** Sends the list of co-streaming viewers again: one of them may have switched the camera or the microphone. */
  refreshOnAir() {
    if (this.onAir.length) this.setOnAir(this.onAir);
  }

  /** Deletes the messages with this text for all viewers. */
  delete(text: string) {
    const messages = this.im.book.messages(new Chat(this.id, `group_${this.groupID}`));
    const gone = messages.filter(({ node }) => 'content' in node && node.content === text);
    this.say({ type: Type.deletion, messageIds: gone.map(it => it.msgID) });
    for (const it of gone) messages.splice(messages.indexOf(it), 1);
  }

  showProduct(skuId: number) {
    const { product, sku } = findSku(skuId)!;
    const params = {
      title: '主播正在讲解',
      imageUrl: sku.imageUrl ?? product.imageUrl,
      spuName: product.name,
      skuName: nameOf(product, sku.valueIds),
      price: String(sku.price),
      deposit: String(product.deposit),
      skuId: String(skuId),
    };
    this.say({ type: 'group_live_product', params });
  }

  /** Simulates the next event in the room, such as a question or a purchase, if an app is watching. */
  liven() {
    if (this.isQuiet || !this.viewers.some(it => this.im.mailboxes.isAttended(it))) return;
    const turn = this.turn++;
    const round = Math.floor(turn / 8);
    const pick = <T>(all: T[], index: number) => all[index % all.length]!;
    const from = pick(FANS, turn + round);
    this.show.likes += 1 + (turn % 4);
    this.refreshOnAir();
    const step = turn % 8;
    const [question, answer] = pick(talksOf(this.show), 2 * round + Number(step > 4));
    // In steps 1 and 6 a viewer asks a question, which the anchor answers in the next step.
    if (step === 1 || step === 6) this.say(question, { from });
    else if (step === 2 || step === 7) this.say(answer);
    else if (step === 4) this.showProduct(pick(PRODUCTS, round));
    else if (step !== 5) this.say(pick(CHATTER, turn + round + this.show.roomId), { from });
    else {
      const params = { customerNickName: this.describe(from).name, operationName: '正去购买商品' };
      this.say({ params, type: Type.purchase }, { from });
    }
  }

  private turnToNext() {
    clearTimeout(this.timer);
    const [next] = this.queue;
    if (next)
      this.after(INVITATION_DELAY, () => (FANS.includes(next) ? this.forget(next) : this.invite(next)));
  }

  private after(time: number, step: () => void) {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => !this.isQuiet && this.im.book.group(this.groupID) && step(), time).unref();
  }

  private setQueue(userIds: string[]) {
    this.queue = userIds;
    this.say({ type: Type.queue, userIds });
  }

  private setOnAir(userIds: string[]) {
    this.onAir = userIds;
    const members = this.rooms.members(this.show.roomId);
    const list = userIds.map(userId => {
      const streams = members.find(it => it.userId === userId) ?? { audio: true, video: false };
      return {
        ...this.describe(userId),
        status: 1,
        videoState: !!streams.video,
        audioState: !!streams.audio,
      };
    });
    this.say({ type: Type.coStreamers, list });
  }

  private describe(userId: string) {
    const person = this.im.book.person(userId);
    return { userId, name: person?.nickName, avatar: person?.faceUrl };
  }
}

/** The content of a custom message; empty if an app has sent malformed JSON. */
export function contentOf(node: Node): Record<string, unknown> {
  try {
    return { ...JSON.parse(('data' in node && node.data) || '{}') };
  } catch {
    return {};
  }
}
