/** What an app and the room server say to each other. */

export interface Ticket {
  userId: string;
  userSig: string;
  roomId: number;
}

/** What a member lets the others have: true for a device of an app, an address for a film or a picture. */
export interface Streams {
  audio: boolean | string;
  video: boolean | string;
  /** A shared screen. */
  screen?: string | false;
  /** From 0 to 100, for a member without an app. */
  volume?: number;
}

export interface Member extends Streams {
  userId: string;
  /** Rises with each entry into a room; absent for a member without an app. */
  entry?: number;
}

/** A step in the building of one connection, which goes by the later of its two members' entries. */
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

/** How a connection is closed tells whether its member has left, or wants to come back. */
export enum CloseCode {
  exit = 1000,
  /** A browser's own, for a page that goes. */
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
  /** All but the receiver; `reason` is that of whoever is missing now. */
  | { type: 'members'; members: Member[]; reason: LeaveReason }
  | { type: 'signal'; from: string; signal: Signal }
  | { type: 'warning'; code: number }
  | { type: 'putOut' }
  | { type: 'beat' };

/** Milliseconds between the server's signs of life. */
export const BEAT = 3000;
