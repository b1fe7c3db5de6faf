import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';

import { type WebSocket, WebSocketServer } from 'ws';

import {
  BEAT,
  CloseCode,
  EnterError,
  type Signal,
  type Streams,
  type Ticket,
  type ToServer,
} from '@/channels/trtc/protocol';

import { fillInAddresses } from '../../addresses';
import { type Line, type Presence, RtcRooms } from '../../rtc/rtc_rooms';
import type { World } from '../../world';

const MISSED_BEATS = 3;
const KEPT_COMMANDS = 200;

/** The fields of `/_test/room`. All that are given take effect. */
interface Wish {
  /** The name of an account, or any id for a simulated member. */
  user?: string;
  roomId?: number;
  /** Adds the user to the room as a simulated member with these streams, or changes them. */
  play?: Partial<Streams>;
  /** Removes the user from the room. */
  leave?: boolean;
  /** Lets the next attempt of the user's app to enter a room fail with this error code. */
  refuse?: number;
  /** Sends a warning of the SDK with this code to the user's app. */
  warning?: number;
  /** Breaks the connection of the user's app, and refuses new ones for this many milliseconds. */
  cut?: number;
}

/**
 * In ICE candidates, browsers replace their local address by an mDNS name (".local"), which not every network can
 * resolve. So this adds a candidate with the address from which the app is connected.
 */
function withAddress(signal: Signal, address: string): Signal[] {
  const hidden = signal.candidate?.candidate;
  const candidate = hidden?.replace(/\S+\.local\b/, address.replace('::ffff:', ''));
  return candidate === hidden
    ? [signal]
    : [{ ...signal, candidate: { ...signal.candidate, candidate } }, signal];
}

/** The WebSocket endpoint of the real-time rooms. An app opens a connection for each stay in a room. */
export default function rtc(world: World) {
  const { accounts, server, signatures } = world;
  const rooms = RtcRooms.of(world);
  const refusals = new Map<string, number>();
  const cuts = new Map<string, number>();
  let commands: (Presence & { command: object })[] = [];
  rooms.commanded.listen(it => (commands = [...commands.slice(-KEPT_COMMANDS), it]));

  function refusalOf({ userId, userSig, roomId }: Ticket) {
    const wished = refusals.get(userId);
    if (refusals.delete(userId)) return wished;
    try {
      signatures.check(userId, userSig);
    } catch {
      return EnterError.badTicket;
    }
    return signatures.isValid(userId, userSig) && Number.isSafeInteger(roomId)
      ? undefined
      : EnterError.badTicket;
  }

  function serve(socket: WebSocket, request: IncomingMessage) {
    const place = { hostname: request.headers.host!.replace(/:\d+$/, ''), socket: request.socket };
    const line: Line = {
      send: frame => socket.send(fillInAddresses(JSON.stringify(frame), place)),
      cut: () => socket.terminate(),
    };
    let stay: ReturnType<RtcRooms['admit']> | undefined;

    function take(frame: ToServer) {
      if (frame.type === 'enter' && !stay) {
        const { userId, roomId } = frame.ticket;
        if (Date.now() < (cuts.get(userId) ?? 0)) return line.cut();
        const code = refusalOf(frame.ticket);
        if (code !== undefined) return line.send({ type: 'refused', code });
        stay = rooms.admit({ roomId, userId }, frame.streams, line);
      }
      if (!stay) return;
      if (frame.type === 'publish') stay.publish(frame.streams);
      if (frame.type === 'signal')
        for (const signal of withAddress(frame.signal, request.socket.remoteAddress!))
          stay.signal(frame.to, signal);
      if (frame.type === 'command') stay.command(frame.command);
    }

    let missed = 0;
    const beats = setInterval(() => {
      if (++missed > MISSED_BEATS) return line.cut();
      socket.ping();
      if (stay) line.send({ type: 'beat' });
    }, BEAT);
    socket.on('pong', () => (missed = 0));
    socket.on('error', line.cut);
    socket.on('message', (data: Buffer) => {
      try {
        take(JSON.parse(data.toString()) as ToServer);
      } catch (error) {
        // The app sends only valid frames, so this is a bug.
        console.error(error);
        line.cut();
      }
    });
    socket.on('close', code => {
      clearInterval(beats);
      if (stay) stay[[CloseCode.exit, CloseCode.pageGone].includes(code) ? 'exit' : 'lose']();
    });
  }

  const sockets = new WebSocketServer({ noServer: true });
  server.server.on('upgrade', (request: IncomingMessage, socket: Duplex, head: Buffer) => {
    if (request.url === '/rtc') sockets.handleUpgrade(request, socket, head, it => serve(it, request));
  });
  server.addHook('preClose', async () => {
    rooms.reset();
    for (const socket of sockets.clients) socket.terminate();
  });
  // `/_test/reset` has to reset the rooms separately, because they are not in the store.
  server.addHook('preHandler', async ({ routeOptions }) => {
    if (routeOptions.url !== '/_test/reset') return;
    rooms.reset();
    refusals.clear();
    cuts.clear();
    commands = [];
  });

  /** Controls the real-time rooms. Returns the members of `roomId` and the commands that apps have sent there. */
  server.post<{ Body: Wish }>('/_test/room', async ({ body }) => {
    const { user = '', roomId = 0, play, leave, refuse, warning, cut } = body;
    const userId = accounts.named(user)?.tid ?? user;
    if (play) rooms.play(roomId, userId, play);
    if (leave) rooms.remove(roomId, userId);
    if (refuse !== undefined) refusals.set(userId, refuse);
    if (cut !== undefined) cuts.set(userId, Date.now() + cut);
    for (const line of rooms.linesOf(userId)) {
      if (warning) line.send({ type: 'warning', code: warning });
      if (cut !== undefined) line.cut();
    }
    return { members: rooms.members(roomId), commands: commands.filter(it => it.roomId === roomId) };
  });
}
