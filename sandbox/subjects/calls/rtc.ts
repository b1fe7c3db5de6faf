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

/** What is to happen in the real-time rooms. The answer tells who is in `roomId` and what has been commanded there. */
interface Wish {
  /** An account name or any id. */
  user?: string;
  roomId?: number;
  /** The sandbox plays the user there, with these streams. */
  play?: Partial<Streams>;
  leave?: boolean;
  /** The user's next entry fails with this code. */
  refuse?: number;
  warning?: number;
  /** Milliseconds without a connection. */
  cut?: number;
}

/**
 * A browser hides its address behind a ".local" name, which not every network can look up. The server knows where
 * the app is, and offers that way too.
 */
function withAddress(signal: Signal, address: string): Signal[] {
  const hidden = signal.candidate?.candidate;
  const candidate = hidden?.replace(/\S+\.local\b/, address.replace('::ffff:', ''));
  return candidate === hidden
    ? [signal]
    : [{ ...signal, candidate: { ...signal.candidate, candidate } }, signal];
}

/** The door of the real-time rooms for apps: a WebSocket for each stay. */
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
        // No app of ours sends what cannot be read.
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
  // Rooms are not saved, so the store cannot reset them.
  server.addHook('preHandler', async ({ routeOptions }) => {
    if (routeOptions.url !== '/_test/reset') return;
    rooms.reset();
    refusals.clear();
    cuts.clear();
    commands = [];
  });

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
