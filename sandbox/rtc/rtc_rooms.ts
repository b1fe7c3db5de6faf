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

/** Milliseconds that a disconnected app has to reconnect, before it counts as gone. */
const GRACE = 10_000;

/** The connection to an app. */
export interface Line {
  send(frame: FromServer): void;
  /** Breaks the connection like a lost network. */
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
 * The real-time rooms of calls and lives. A room exists while it has members. Apps send audio and video to each other
 * directly. A subject can simulate further members with files:
 *
 *     RtcRooms.of(world).play(roomId, host.tid, { video: url, audio: url, screen: '{storage}cases/study_cream.webp' });
 */
export class RtcRooms {
  static of({ server }: World): RtcRooms {
    if (!all.has(server)) all.set(server, new RtcRooms());
    return all.get(server)!;
  }

  /** `entered` and `left` fire for apps only, not for simulated members. */
  readonly entered = new Emitter<Presence>();
  readonly left = new Emitter<Presence>();
  readonly commanded = new Emitter<Presence & { command: Record<string, unknown> }>();
  readonly wasReset = new Emitter();
  /** An app may enter a room only if all of these return true. */
  readonly guards: ((who: Presence) => boolean)[] = [];

  private readonly rooms = new Map<number, Map<string, Seat>>();
  private entries = 0;

  members(roomId: number): Member[] {
    return [...this.seats(roomId).values()].map(it => it.member);
  }

  /** Adds a simulated member to the room, or changes the given streams of one. */
  play(roomId: number, userId: string, streams: Partial<Streams> = {}) {
    const known = this.seats(roomId).get(userId);
    if (known?.member.entry) return;
    this.seat(roomId, { member: { userId, audio: false, video: false, ...known?.member, ...streams } });
  }

  /** Removes a member, whether it is an app or simulated. */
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

  /** The connections of a user's apps in all rooms. */
  linesOf(userId: string): Line[] {
    return [...this.rooms.values()].flatMap(seats => seats.get(userId)?.line ?? []);
  }

  reset() {
    for (const seats of this.rooms.values()) for (const { timer } of seats.values()) clearTimeout(timer);
    this.rooms.clear();
    this.wasReset.emit();
  }

  /** Lets an app enter and returns what it can do in the room, or undefined if a guard refuses it. */
  admit(who: Presence, { audio, video }: Streams, line: Line) {
    const { roomId, userId } = who;
    if (!this.guards.every(allows => allows(who)))
      return line.send({ type: 'refused', code: EnterError.forbidden });
    const before = this.seats(roomId).get(userId);
    clearTimeout(before?.timer);
    before?.line?.send({ type: 'putOut' });

    const entry = ++this.entries;
    // Converts to booleans, because the other members would load any URL that an app sends here.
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
