import { LogUtil } from '@/platform/log_util';
import { oneAtATime } from '@/platform/one_at_a_time';
import { rtc } from '@/platform/rtc/rtc';

import type { Signal } from './protocol';

type Kind = 'audio' | 'video';
export type Tracks = Record<Kind, MediaStreamTrack | null>;

const KINDS = ['audio', 'video'] as const;

/**
 * The WebRTC connection to one other app. Negotiated once, with audio and video in both directions, so that microphones
 * and cameras can be switched without a renegotiation.
 */
export class Peer {
  readonly received: Tracks = { audio: null, video: null };
  private readonly connection = rtc.createConnection();
  private sent: Tracks = { audio: null, video: null };
  /** The steps of a negotiation must not overlap. */
  private readonly inTurn = oneAtATime();
  private isClosed = false;

  constructor(
    readonly link: number,
    private readonly tell: (signal: Signal) => void,
    onTrack: () => void,
    /** Called when audio and video start to flow. */
    onConnected: () => void,
  ) {
    // On phones this event may still arrive after `close`.
    this.connection.onconnectionstatechange = () =>
      !this.isClosed && this.connection.connectionState === 'connected' && onConnected();
    this.connection.onicecandidate = ({ candidate }) => {
      // Queued as a step, so that no candidate is sent before its description.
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

  /** The volume of both sides, from 0 to 1. */
  async levels() {
    const levels = { own: 0, other: 0 };
    const report = await this.connection.getStats().catch(() => null);
    report?.forEach(({ type, kind, audioLevel = 0 }) => {
      if (kind === 'audio' && type === 'media-source') levels.own = audioLevel;
      if (kind === 'audio' && type === 'inbound-rtp') levels.other = audioLevel;
    });
    return levels;
  }

  /** True when audio has been arriving for at least a second, but is not played. */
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

  /** Relies on `offer`, which adds the transceivers in the order of `KINDS`. */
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
