import { connectivity } from '@/platform/device/connectivity';
import type { Unsubscribe } from '@/platform/emitter';

import { BEAT, CloseCode, type FromServer, type ToServer } from './protocol';

const SILENCE = 4 * BEAT;
const PAUSE = 1000;

interface Listener {
  /** The first message on each new connection. */
  greeting(): ToServer;
  onFrame(frame: FromServer): void;
  onBroken(): void;
  onRetry(): void;
}

/** The connection to the room server. Reconnects by itself until it is closed. */
export class RoomLink {
  private socket: WebSocket | null = null;
  /** Either the timeout for the server's next message, or the pause before a reconnect. */
  private timer?: ReturnType<typeof setTimeout>;
  private readonly stopWatching: Unsubscribe;

  constructor(
    private readonly address: string,
    private readonly listener: Listener,
  ) {
    this.stopWatching = connectivity.listen(it => it === 'none' && this.socket && this.break());
    this.connect();
  }

  /** Sends a message, or drops it while disconnected: after a reconnect `greeting` sends the current state anyway. */
  send(frame: ToServer) {
    if (this.socket?.readyState === WebSocket.OPEN) this.socket.send(JSON.stringify(frame));
  }

  close() {
    this.stopWatching();
    this.drop(CloseCode.exit);
  }

  private connect() {
    const socket = (this.socket = new WebSocket(this.address));
    this.after(SILENCE, () => this.break());
    socket.onopen = () => this.send(this.listener.greeting());
    socket.onerror = socket.onclose = () => this.break();
    socket.onmessage = ({ data }) => {
      this.after(SILENCE, () => this.break());
      this.listener.onFrame(JSON.parse(String(data)) as FromServer);
    };
  }

  /** Reconnects. Entering the room again also replaces the connections to the other members. */
  break() {
    this.drop(CloseCode.broken);
    this.after(PAUSE, () => {
      this.listener.onRetry();
      this.connect();
    });
    this.listener.onBroken();
  }

  private drop(code: CloseCode) {
    clearTimeout(this.timer);
    const { socket } = this;
    this.socket = null;
    if (!socket) return;
    socket.onopen = socket.onmessage = socket.onclose = null;
    socket.onerror = () => {};
    socket.close(code, CloseCode[code]);
  }

  private after(time: number, action: () => void) {
    clearTimeout(this.timer);
    this.timer = setTimeout(action, time);
  }
}
