import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { audioMode } from '@/platform/media/sound/audio_mode';
import type { Output } from '@/platform/media/sound/audio_mode_types';

import { Device } from './device';
import { LeaveReason, type Ticket } from './protocol';
import { type Report, Room } from './room';

const SUB_STREAM = 2;
const LIVE_SCENE = 1;
const EARPIECE = 1;
const SHORTEST_INTERVAL = 100;

enum Warning {
  camera = 1111,
  microphone = 1201,
}

/** Identifies a stream. `userId` is empty for the user's own camera. */
interface Stream {
  userId: string;
  streamType: number;
}

const OWN: Stream = { userId: '', streamType: 0 };

export interface Picture {
  /** A camera's track, or the address of a video or an image. */
  source: MediaStreamTrack | string;
  isMirrored?: boolean;
  /** By default the picture covers its view. */
  fit?: 'fill' | 'contain';
  rotation?: number;
}

/** The devices, the room and what each view shows. Its public methods are the SDK's commands. */
export class Engine {
  private room: Room | null = null;
  private readonly microphone = this.device(Warning.microphone);
  private readonly camera = this.device(Warning.camera);
  private readonly views = new Map<number, Stream>();
  private readonly rotations = new Map<string, number>();
  /** How a shared screen fits its view: stretched in calls, where the app draws marks relative to the view. */
  private screenFit: Picture['fit'];
  private isMuted = false;
  private mutesAll = false;
  /** Members that were muted or unmuted individually since `mutesAll` was set. */
  private readonly mutes = new Map<string, boolean>();
  /** During a phone call the room is muted, so that the user hears only one conversation. */
  private isOnTelephone = false;
  private stopListening?: Unsubscribe;
  private output: Output = 'speaker';
  private volumeTimer?: ReturnType<typeof setInterval>;

  constructor(
    private readonly address: string,
    private readonly report: Report,
    private readonly redraw: () => void,
  ) {}

  enterRoom({ userId, userSig, roomId, scene }: Ticket & { scene: number }) {
    const { room } = this;
    if (room?.ticket.roomId === roomId && room.ticket.userId === userId) return room.confirm();
    this.leave();
    this.screenFit = scene === LIVE_SCENE ? 'contain' : 'fill';
    this.stopListening ??= audioMode.onTelephone(isOn => {
      this.isOnTelephone = isOn;
      this.refresh();
    });
    this.room = new Room(
      this.address,
      { userId, userSig, roomId },
      {
        report: this.report,
        onChanged: () => this.refresh(),
        // On iOS a new connection switches the sound to the earpiece: switch it back.
        onConnected: () => this.route(this.output),
        onEnded: () => this.exit(),
      },
    );
    this.publish();
  }

  exitRoom() {
    if (this.room) this.report('onExitRoom', { reason: LeaveReason.left });
    this.exit();
  }

  sendCustomCmdMsg(command: Record<string, unknown>) {
    this.room?.command(command);
  }

  startLocalPreview({ frontCamera, viewId }: { frontCamera: boolean; viewId: number }) {
    this.camera.use(frontCamera ? 'frontCamera' : 'backCamera');
    this.bind(OWN, viewId);
  }

  stopLocalPreview() {
    this.camera.use(null);
    this.bind(OWN, null);
  }

  switchCamera() {
    const { wanted } = this.camera;
    if (wanted) this.camera.use(wanted === 'frontCamera' ? 'backCamera' : 'frontCamera');
  }

  startRemoteView({ viewId, ...stream }: Stream & { viewId: number }) {
    this.bind(stream, viewId);
  }

  stopRemoteView(stream: Stream) {
    this.bind(stream, null);
  }

  stopAllRemoteView() {
    for (const stream of this.views.values()) if (stream !== OWN) this.bind(stream, null);
  }

  setRemoteSubStreamViewRotation({ userId, rotation }: { userId: string; rotation: number }) {
    this.rotations.set(userId, rotation);
    this.redraw();
  }

  /** Nothing to do: WebRTC adapts the video quality to the network by itself. */
  setNetworkQosParam() {}

  /** Removes only the view; a camera stays on. */
  destroyPlatformView({ viewId }: { viewId: number }) {
    const wasBound = this.views.delete(viewId);
    this.redraw();
    return wasBound;
  }

  startLocalAudio() {
    this.microphone.use('microphone');
    this.route(this.output);
  }

  stopLocalAudio() {
    this.microphone.use(null);
  }

  muteLocalAudio({ mote }: { mote: boolean }) {
    this.isMuted = mote;
    this.publish();
  }

  muteRemoteAudio({ userId, mote }: { userId: string; mote: boolean }) {
    this.mutes.set(userId, mote);
    this.refresh();
  }

  muteAllRemoteAudio({ mote }: { mote: boolean }) {
    this.mutesAll = mote;
    this.mutes.clear();
    this.refresh();
  }

  setAudioRoute({ route }: { route: number }) {
    this.output = route === EARPIECE ? 'earpiece' : 'speaker';
    this.route(this.output);
  }

  enableAudioVolumeEvaluation({ interval }: { interval: number }) {
    clearInterval(this.volumeTimer);
    if (interval > 0)
      this.volumeTimer = setInterval(() => void this.reportVolumes(), Math.max(interval, SHORTEST_INTERVAL));
  }

  /** What the view has to show now. */
  pictureIn(viewId: number): Picture | null {
    const stream = this.views.get(viewId);
    if (!stream) return null;
    if (stream === OWN) {
      const { capture, wanted } = this.camera;
      return capture && { source: capture.track, isMirrored: wanted === 'frontCamera' };
    }
    const member = this.room?.members.get(stream.userId);
    if (!member) return null;
    const { video, screen } = member.state;
    if (stream.streamType === SUB_STREAM)
      return screen
        ? { source: screen, fit: this.screenFit, rotation: this.rotations.get(stream.userId) }
        : null;
    const source = video === true ? member.peer?.received.video : video;
    return source ? { source } : null;
  }

  /** Leaves the room, and turns the microphone and the camera off. */
  private exit() {
    // Ends the audio session even without a room: the microphone may have started after the server removed the user.
    this.route(null);
    this.leave();
    this.microphone.use(null);
    this.stopLocalPreview();
    this.stopAllRemoteView();
    clearInterval(this.volumeTimer);
    this.stopListening?.();
    this.stopListening = undefined;
    this.isOnTelephone = false;
  }

  /** Leaves the room, if any, and resets all mutes. Without a room, a muted microphone stays muted for the next one. */
  private leave() {
    if (this.room) this.isMuted = false;
    this.room?.close();
    this.room = null;
    this.mutesAll = false;
    this.mutes.clear();
    this.rotations.clear();
  }

  private device(warningCode: Warning) {
    return new Device(
      () => this.publish(),
      error => this.report('onWarning', { warningCode, warningMsg: String(error) }),
    );
  }

  private route(output: Output | null) {
    audioMode.lead(output).catch(error => LogUtil.e(error));
  }

  /** Shows a stream in this view and no longer in another one. Null shows it nowhere. */
  private bind(stream: Stream, viewId: number | null) {
    for (const [id, { userId, streamType }] of this.views)
      if (userId === stream.userId && streamType === stream.streamType) this.views.delete(id);
    if (viewId !== null) this.views.set(viewId, stream);
    this.redraw();
  }

  private publish() {
    const audio = this.isMuted ? null : this.microphone.capture;
    this.room?.publish({ audio: audio?.track ?? null, video: this.camera.capture?.track ?? null });
    this.redraw();
  }

  private refresh() {
    for (const [userId, member] of this.room?.members ?? [])
      member.setAudible(!this.isOnTelephone && !(this.mutes.get(userId) ?? this.mutesAll));
    this.redraw();
  }

  private async reportVolumes() {
    const { room } = this;
    if (!room) return;
    let own = this.microphone.capture?.level?.() ?? 0;
    const volumeInfos = [];
    for (const [userId, { peer, state }] of room.members) {
      const levels = await peer?.levels();
      own ||= levels?.own ?? 0;
      const volume = levels ? Math.round(levels.other * 100) : (state.volume ?? 0);
      if (state.audio && volume) volumeInfos.push({ userId, volume });
    }
    const volume = this.isMuted ? 0 : Math.round(Math.min(own, 1) * 100);
    if (volume) volumeInfos.unshift({ userId: '', volume });
    if (room === this.room) this.report('onUserVoiceVolume', { volumeInfos });
  }
}
