import { LogUtil } from '@/platform/log_util';
import { rtc } from '@/platform/rtc/rtc';
import { takingTurns } from '@/platform/taking_turns';

import type { Signal } from './protocol';

type Kind = 'audio' | 'video';
export type Tracks = Record<Kind, MediaStreamTrack | null>;

const KINDS = ['audio', 'video'] as const;

/**
 * The connection to one other app. It is agreed on once, with room for sound and picture both ways, so devices come
 * and go without another word.
 */
export class Peer {
  readonly received: Tracks = { audio: null, video: null };
  private readonly connection = rtc.createConnection();
  private sent: Tracks = { audio: null, video: null };
  /** A connection takes one step at a time. */
  private readonly inTurn = takingTurns();
  private isClosed = false;

  constructor(
    readonly link: number,
    private readonly tell: (signal: Signal) => void,
    onTrack: () => void,
    /** Sound and pictures flow. */
    onConnected: () => void,
  ) {
    // On phones its last words may come after its end.
    this.connection.onconnectionstatechange = () =>
      !this.isClosed && this.connection.connectionState === 'connected' && onConnected();
    this.connection.onicecandidate = ({ candidate }) => {
      // As a step, so that no candidate overtakes the description that it belongs to.
      if (candidate) this.step(async () => tell({ link, candidate: candidate.toJSON() }));
    };
    this.connection.ontrack = ({ track }) => {
      this.received[track.kind as Kind] = track;
      onTrack();
    };
  }

  offer() {
    this.step(async () => {
      for (const kind of KINDS) this.connection.addTransceiver(kind, { direction: 'sendrecv' });
      await this.describe(await this.connection.createOffer({}));
    });
  }

  take({ description, candidate }: Signal) {
    const { connection } = this;
    this.step(async () => {
      if (candidate) return connection.addIceCandidate(candidate);
      await connection.setRemoteDescription(description!);
      if (description!.type !== 'offer') return;
      for (const it of connection.getTransceivers()) it.direction = 'sendrecv';
      await this.describe(await connection.createAnswer());
    });
  }

  send(tracks: Tracks) {
    this.sent = tracks;
    this.step(() => this.attach());
  }

  /** How loud the two ends are, from 0 to 1. */
  async levels() {
    const levels = { own: 0, other: 0 };
    const report = await this.connection.getStats().catch(() => null);
    report?.forEach(({ type, kind, audioLevel = 0 }) => {
      if (kind === 'audio' && type === 'media-source') levels.own = audioLevel;
      if (kind === 'audio' && type === 'inbound-rtp') levels.other = audioLevel;
    });
    return levels;
  }

  /** Sound has been arriving for a second or more, and nothing plays it. */
  async isDeaf() {
    let isDeaf = false;
    const report = await this.connection.getStats().catch(() => null);
    report?.forEach(({ type, kind, packetsReceived = 0, totalSamplesReceived = 0 }) => {
      if (kind === 'audio' && type === 'inbound-rtp') isDeaf = packetsReceived > 50 && !totalSamplesReceived;
    });
    return isDeaf;
  }

  close() {
    this.isClosed = true;
    if (this.received.audio) rtc.setAudible(this.received.audio, false);
    rtc.closeConnection(this.connection);
  }

  private async describe(description: RTCSessionDescriptionInit) {
    await this.attach();
    await this.connection.setLocalDescription(description);
    this.tell({ link: this.link, description: { type: description.type, sdp: description.sdp } });
  }

  /** Every offer names the kinds in the same order. */
  private async attach() {
    for (const [index, { sender }] of this.connection.getTransceivers().entries()) {
      const track = this.sent[KINDS[index]!];
      if (sender.track !== track) await sender.replaceTrack(track);
    }
  }

  private step(task: () => Promise<unknown>) {
    this.inTurn(async () => this.isClosed || task()).catch(error => this.isClosed || LogUtil.e(error));
  }
}
