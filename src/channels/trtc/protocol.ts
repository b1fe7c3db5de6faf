/** The messages between the faked real-time SDK and the sandbox's room server. */

export interface Ticket {
  userId: string;
  userSig: string;
  roomId: number;
}

/** What a member sends: true for a real microphone or camera, an address for a video or an image of a faked member. */
export interface Streams {
  audio: boolean | string;
  video: boolean | string;
  /** A shared screen. */
  screen?: string | false;
  /** From 0 to 100, for a faked member. */
  volume?: number;
}

export interface Member extends Streams {
  userId: string;
  /** Rises with each entry into a room; absent for a faked member. */
  entry?: number;
}

/** A message of a WebRTC negotiation. `link` identifies the connection: the higher `entry` of its two members. */
export interface Signal {
  link: number;
  description?: RTCSessionDescriptionInit;
  candidate?: RTCIceCandidateInit;
}

export enum LeaveReason {
  left = 0,
  lost = 1,
  putOut = 2,
}

export enum EnterError {
  unreachable = -3308,
  badTicket = -3320,
  forbidden = -100006,
}

/** Tells the server, when a connection is closed, whether the member has left or will reconnect. */
export enum CloseCode {
  exit = 1000,
  /** Sent by the browser itself when the page is closed. */
  pageGone = 1001,
  broken = 4000,
}

export type ToServer =
  | { type: 'enter'; ticket: Ticket; streams: Streams }
  | { type: 'publish'; streams: Streams }
  | { type: 'signal'; to: string; signal: Signal }
  | { type: 'command'; command: Record<string, unknown> };

export type FromServer =
  | { type: 'entered'; entry: number }
  | { type: 'refused'; code: number }
  /** All members except the receiver. `reason` tells why a member that is missing now has left. */
  | { type: 'members'; members: Member[]; reason: LeaveReason }
  | { type: 'signal'; from: string; signal: Signal }
  | { type: 'warning'; code: number }
  | { type: 'putOut' }
  | { type: 'beat' };

/** Milliseconds between the server's heartbeats. */
export const BEAT = 3000;
