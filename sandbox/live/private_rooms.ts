import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { notice } from '../books/notices';
import { People } from '../books/people';
import type { Node } from '../im/types';
import { type Presence, RtcRooms } from '../rtc/rtc_rooms';
import { SAMPLE_ROOM } from '../seed/chat/chat_samples';
import { roomAt, SHARED_PLAN } from '../seed/houses/shared_plan';
import type { World } from '../world';

/** The ids of private rooms are above this one, and below those of the public rooms. */
const FIRST_ID = SAMPLE_ROOM.roomId;
/** Milliseconds between the entry of a guest and the moment when the host shares a plan. */
const SHARE_DELAY = 4000;

/** A private video room that a staff member has opened, for a group or for one guest. */
interface PrivateLive {
  roomId: number;
  host: string;
  groupID?: string;
  guest?: string;
  /** True: the host does not greet the guest or share a plan by itself, but still replies to the guest's marks. */
  isQuiet?: boolean;
}

const all = new WeakMap<object, PrivateRooms>();

/** The private video rooms. Their hosts are simulated, because the app has only the guests' pages. */
export class PrivateRooms {
  static of(world: World): PrivateRooms {
    if (!all.has(world.server)) all.set(world.server, new PrivateRooms(world));
    return all.get(world.server)!;
  }

  private readonly kept: { lastId: number; lives: PrivateLive[] };
  private readonly rtc: RtcRooms;
  private readonly people: People;
  /** The marks that guests have set on the shared plan, by room id. They are not stored. */
  private readonly marks = new Map<number, object[]>();

  private constructor(private readonly world: World) {
    this.kept = world.store.open('private_rooms', () => ({ lastId: FIRST_ID, lives: [] as PrivateLive[] }));
    this.rtc = RtcRooms.of(world);
    this.people = new People(world);
    this.rtc.guards.push(who => this.mayEnter(who));
    this.rtc.entered.listen(who => this.welcome(who));
    this.rtc.commanded.listen(({ roomId, command }) => this.takeMark(roomId, command));
    this.rtc.wasReset.listen(() => this.marks.clear());
  }

  /** Newest first. */
  get lives(): readonly PrivateLive[] {
    return this.kept.lives;
  }

  find(roomId: number): PrivateLive | undefined {
    return [...this.lives, SAMPLE_ROOM].find(it => it.roomId === roomId);
  }

  /** The open rooms to which the user is invited. */
  for(tid: string) {
    const isMember = (groupID?: string) =>
      this.world.im.book.group(groupID)?.members.some(it => it.userID === tid);
    return this.lives.filter(it => it.host !== tid && (it.groupID ? isMember(it.groupID) : it.guest === tid));
  }

  hostOf({ host }: PrivateLive) {
    const person = this.world.im.book.person(host);
    const jobName = this.world.accounts.all.find(it => it.tid === host)?.roleVOList?.[0]?.name ?? '设计师';
    return { hostId: host, hostName: person?.nickName, hostFaceUrl: person?.faceUrl, jobName };
  }

  marksIn(roomId: number) {
    return this.marks.get(roomId) ?? [];
  }

  /** Opens a room, and ends an earlier one of the same host or group. */
  open(wish: Omit<PrivateLive, 'roomId'>) {
    for (const it of this.lives)
      if (it.host === wish.host || (it.groupID && it.groupID === wish.groupID)) this.end(it);
    const live = { ...wish, roomId: ++this.kept.lastId };
    this.kept.lives.unshift(live);
    this.announce(live, 'start_live');
    this.announce(live, 'live_invitation');
    return live;
  }

  end(live: PrivateLive) {
    this.kept.lives = this.lives.filter(it => it !== live);
    this.announce(live, 'stop_live');
    for (const { userId } of this.rtc.members(live.roomId)) this.rtc.remove(live.roomId, userId);
  }

  say(live: PrivateLive, content: string) {
    this.send(live, { nodeType: NodeType.Text, content });
  }

  /** Switches the camera or the shared screen of a simulated member, who enters the room if necessary. */
  play({ roomId }: PrivateLive, userId: string, { camera, share }: { camera?: boolean; share?: boolean }) {
    if (camera !== undefined)
      this.rtc.play(roomId, userId, { video: camera && this.people.videoOf(userId), audio: true });
    if (share !== undefined) this.rtc.play(roomId, userId, { screen: share && SHARED_PLAN });
  }

  private announce(live: PrivateLive, what: string) {
    const params = { ...this.hostOf(live), roomId: String(live.roomId) };
    this.send(live, notice(`${live.groupID ? 'group' : 'single'}_${what}`, params));
  }

  private send({ host, groupID, guest }: PrivateLive, node: Node) {
    const { im } = this.world;
    if (!groupID) im.send(host, { receiver: guest, node });
    else if (im.book.group(groupID)?.members.some(it => it.userID === host)) im.send(host, { groupID, node });
  }

  private mayEnter({ roomId, userId }: Presence) {
    if (roomId === SAMPLE_ROOM.roomId) return userId === SAMPLE_ROOM.guest;
    const isPrivate = roomId > FIRST_ID && roomId <= this.kept.lastId;
    return !isPrivate || this.for(userId).some(it => it.roomId === roomId);
  }

  private welcome({ roomId, userId }: Presence) {
    const live = this.find(roomId);
    if (!live) return;
    const host = () => this.rtc.members(roomId).find(it => it.userId === live.host);
    const film = this.people.videoOf(live.host);
    if (!host()) this.rtc.play(roomId, live.host, { video: film, audio: film });
    if (live.isQuiet) return;
    this.say(live, `${this.world.im.book.person(userId)?.nickName}您好，能听到我说话吗？`);
    setTimeout(() => {
      if (this.find(roomId) !== live || host()?.screen) return;
      this.play(live, live.host, { share: true });
      this.say(live, '这是您家的平面方案，想调整哪里，在图上标给我就好。');
    }, SHARE_DELAY).unref();
  }

  private takeMark(roomId: number, mark: Record<string, unknown>) {
    const live = this.find(roomId);
    if (!live) return;
    this.marks.set(roomId, [...this.marksIn(roomId), mark]);
    const name = typeof mark.dx === 'string' && typeof mark.dy === 'string' && roomAt(+mark.dx, +mark.dy);
    this.say(live, name ? `看到了，您标的是${name}。` : '这个点在户型外面，您再标一次？');
  }
}
