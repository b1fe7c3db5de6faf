import { Platform } from 'react-native';

import { appLife } from '@/platform/app/app_life';

import { Peer, type Tracks } from './peer';
import { EnterError, type FromServer, LeaveReason, type Member, type Streams, type Ticket } from './protocol';
import { RemoteMember } from './remote_member';
import { RoomLink } from './room_link';

const AVAILABILITY = {
  audio: 'onUserAudioAvailable',
  video: 'onUserVideoAvailable',
  screen: 'onUserSubStreamAvailable',
} as const;

const GOOD = 1;
const DOWN = 6;

export type Report = (name: string, values?: object) => void;

interface Host {
  report: Report;
  /** The members or their streams have changed. */
  onChanged(): void;
  /** Another app is connected, and its sound starts. */
  onConnected(): void;
  /** The server has refused the user, or removed them from the room. */
  onEnded(): void;
}

/** The user's stay in a room, including reconnects. */
export class Room {
  readonly members = new Map<string, RemoteMember>();
  private readonly link: RoomLink;
  private readonly began = Date.now();
  /** The server's number for this entry into the room; 0 until it has let the user in. */
  private entry = 0;
  private isLost = false;
  private retries = 0;
  private tracks: Tracks = { audio: null, video: null };
  private readonly stopFollowing = appLife.listen(state => state === 'resumed' && void this.restoreSound());

  constructor(
    address: string,
    readonly ticket: Ticket,
    private readonly host: Host,
  ) {
    this.link = new RoomLink(address, {
      greeting: () => ({ type: 'enter', ticket, streams: this.streams }),
      onFrame: frame => this.take(frame),
      onBroken: () => this.onBroken(),
      // Reports each outage only once, not each retry.
      onRetry: () => ++this.retries === 1 && host.report('onTryToReconnect'),
    });
  }

  private get streams(): Streams {
    return { audio: !!this.tracks.audio, video: !!this.tracks.video };
  }

  /** Reports the entry. As in the SDK, `result` is the time that it took, in milliseconds. */
  confirm() {
    if (this.entry) this.host.report('onEnterRoom', { result: Math.max(1, Date.now() - this.began) });
  }

  publish(tracks: Tracks) {
    this.tracks = tracks;
    for (const { peer } of this.members.values()) peer?.send(tracks);
    this.link.send({ type: 'publish', streams: this.streams });
  }

  command(command: Record<string, unknown>) {
    this.link.send({ type: 'command', command });
  }

  close() {
    this.stopFollowing();
    this.link.close();
    for (const member of this.members.values()) member.close();
    this.members.clear();
  }

  private take(frame: FromServer) {
    switch (frame.type) {
      case 'entered':
        this.entry = frame.entry;
        if (this.isLost) this.host.report('onConnectionRecovery');
        else this.confirm();
        this.isLost = false;
        return;
      case 'refused':
        return this.end(frame.code);
      case 'putOut':
        return this.end(EnterError.forbidden);
      case 'members':
        return this.takeMembers(frame.members, frame.reason);
      case 'signal': {
        const peer = this.members.get(frame.from)?.peer;
        return peer?.link === frame.signal.link ? peer.take(frame.signal) : undefined;
      }
      case 'warning':
        return this.host.report('onWarning', { warningCode: frame.code, warningMsg: '' });
      case 'beat':
        return this.reportQuality(GOOD);
    }
  }

  /** Workaround: on iOS a connection made in the background or during a phone call stays silent forever. Reconnects. */
  private async restoreSound() {
    if (Platform.OS !== 'ios') return;
    const peers = [...this.members.values()].flatMap(({ peer }) => peer ?? []);
    const deaf = await Promise.all(peers.map(it => it.isDeaf()));
    if (deaf.includes(true) && this.members.size) this.link.break();
  }

  private end(result: number) {
    this.host.onEnded();
    if (this.entry) this.host.report('onExitRoom', { reason: LeaveReason.putOut });
    else this.host.report('onEnterRoom', { result });
  }

  private onBroken() {
    if (!this.entry) return this.end(EnterError.unreachable);
    if (this.isLost) return;
    this.isLost = true;
    this.retries = 0;
    this.reportQuality(DOWN);
    this.host.report('onConnectionLost');
  }

  private reportQuality(quality: number) {
    this.host.report('onNetworkQuality', {
      localQuality: { userId: '', quality },
      remoteQuality: [...this.members.keys()].map(userId => ({ userId, quality })),
    });
  }

  private takeMembers(present: Member[], reason: LeaveReason) {
    for (const [userId, member] of this.members) {
      if (present.some(it => it.userId === userId)) continue;
      this.change(member, { userId, audio: false, video: false });
      member.close();
      this.members.delete(userId);
      this.host.report('onRemoteUserLeaveRoom', { userId, reason });
    }
    for (const state of present) {
      const { userId } = state;
      if (!this.members.has(userId)) {
        this.members.set(userId, new RemoteMember(userId));
        this.host.report('onRemoteUserEnterRoom', { userId });
      }
      const member = this.members.get(userId)!;
      this.change(member, state);
      this.connect(member);
    }
    this.host.onChanged();
  }

  private change(member: RemoteMember, state: Member) {
    for (const stream of ['audio', 'video', 'screen'] as const) {
      const available = !!state[stream];
      if (available !== !!member.state[stream])
        this.host.report(AVAILABILITY[stream], { userId: state.userId, available });
    }
    member.state = state;
  }

  /** Of two apps, the one that entered last sends the WebRTC offer. A reconnect counts as an entry. */
  private connect(member: RemoteMember) {
    const { userId: to, entry } = member.state;
    const link = entry && Math.max(entry, this.entry);
    if (link === member.peer?.link) return;
    member.close();
    if (!link) return;
    member.peer = new Peer(
      link,
      signal => this.link.send({ type: 'signal', to, signal }),
      this.host.onChanged,
      this.host.onConnected,
    );
    member.peer.send(this.tracks);
    if (link === this.entry) member.peer.offer();
  }
}
