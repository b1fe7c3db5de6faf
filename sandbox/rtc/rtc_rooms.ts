import {
  EnterError,
  type FromServer,
  LeaveReason,
  type Member,
  type Signal,
  type Streams,
} from '@/channels/trtc/protocol';
import { Emitter } from '@/platform/emitter';

import type { World } from '../world';

/** Milliseconds for which a member without a connection keeps the seat. */
const GRACE = 10_000;

/** The way to one connected app. */
export interface Line {
  send(frame: FromServer): void;
  /** Breaks it as a lost network does. */
  cut(): void;
}

interface Seat {
  member: Member;
  line?: Line;
  timer?: ReturnType<typeof setTimeout>;
}

export interface Presence {
  roomId: number;
  userId: string;
}

const all = new WeakMap<object, RtcRooms>();

/**
 * The real-time rooms of calls and lives. A room exists while somebody is in it. Apps send their sound and pictures
 * to each other directly; a subject plays other members with files:
 *
 *     RtcRooms.of(world).play(roomId, host.tid, { video: film, audio: film, screen: '{storage}cases/study_cream.webp' });
 */
export class RtcRooms {
  static of({ server }: World): RtcRooms {
    if (!all.has(server)) all.set(server, new RtcRooms());
    return all.get(server)!;
  }

  /** Of apps alone, as is `left`. */
  readonly entered = new Emitter<Presence>();
  readonly left = new Emitter<Presence>();
  readonly commanded = new Emitter<Presence & { command: Record<string, unknown> }>();
  readonly wasReset = new Emitter();
  /** Each may keep an app out of a room. */
  readonly guards: ((who: Presence) => boolean)[] = [];

  private readonly rooms = new Map<number, Map<string, Seat>>();
  private entries = 0;

  members(roomId: number): Member[] {
    return [...this.seats(roomId).values()].map(it => it.member);
  }

  /** Lets somebody without an app enter, or changes what is named of her streams. */
  play(roomId: number, userId: string, streams: Partial<Streams> = {}) {
    const known = this.seats(roomId).get(userId);
    if (known?.member.entry) return;
    this.seat(roomId, { member: { userId, audio: false, video: false, ...known?.member, ...streams } });
  }

  /** Takes a member out, with or without an app. */
  remove(roomId: number, userId: string, reason = LeaveReason.left) {
    const seats = this.seats(roomId);
    const seat = seats.get(userId);
    if (!seat) return;
    clearTimeout(seat.timer);
    seats.delete(userId);
    if (!seats.size) this.rooms.delete(roomId);
    seat.line?.send({ type: 'putOut' });
    this.announce(roomId, reason);
    if (seat.member.entry) this.left.emit({ roomId, userId });
  }

  /** The lines of a person's apps, in whatever room. */
  linesOf(userId: string): Line[] {
    return [...this.rooms.values()].flatMap(seats => seats.get(userId)?.line ?? []);
  }

  reset() {
    for (const seats of this.rooms.values()) for (const { timer } of seats.values()) clearTimeout(timer);
    this.rooms.clear();
    this.wasReset.emit();
  }

  /** Seats an app, and answers what it can do there; nothing when it is kept out. */
  admit(who: Presence, { audio, video }: Streams, line: Line) {
    const { roomId, userId } = who;
    if (!this.guards.every(allows => allows(who)))
      return line.send({ type: 'refused', code: EnterError.forbidden });
    const before = this.seats(roomId).get(userId);
    clearTimeout(before?.timer);
    before?.line?.send({ type: 'putOut' });

    const entry = ++this.entries;
    // An app has devices only; an address of its choice would be loaded by all the others.
    const seat: Seat = { line, member: { userId, entry, audio: !!audio, video: !!video } };
    line.send({ type: 'entered', entry });
    this.seat(roomId, seat);
    if (!before?.member.entry) this.entered.emit(who);

    const whileSeated =
      <A extends unknown[]>(action: (...args: A) => unknown) =>
      (...args: A) =>
        void (this.seats(roomId).get(userId) === seat && action(...args));
    return {
      publish: whileSeated((streams: Streams) => {
        Object.assign(seat.member, { audio: !!streams.audio, video: !!streams.video });
        this.announce(roomId);
      }),
      signal: whileSeated((to: string, signal: Signal) =>
        this.seats(roomId).get(to)?.line?.send({ type: 'signal', from: userId, signal }),
      ),
      command: whileSeated((command: Record<string, unknown>) => this.commanded.emit({ ...who, command })),
      exit: whileSeated(() => {
        seat.line = undefined;
        this.remove(roomId, userId);
      }),
      lose: whileSeated(() => {
        seat.line = undefined;
        seat.timer = setTimeout(() => this.remove(roomId, userId, LeaveReason.lost), GRACE).unref();
      }),
    };
  }

  private seats(roomId: number) {
    return this.rooms.get(roomId) ?? new Map<string, Seat>();
  }

  private seat(roomId: number, seat: Seat) {
    this.rooms.set(roomId, this.seats(roomId).set(seat.member.userId, seat));
    this.announce(roomId);
  }

  private announce(roomId: number, reason = LeaveReason.left) {
    const members = this.members(roomId);
    for (const { member, line } of this.seats(roomId).values())
      line?.send({ type: 'members', members: members.filter(it => it !== member), reason });
  }
}
