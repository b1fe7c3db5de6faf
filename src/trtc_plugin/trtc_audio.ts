import { command } from './trtc_channel';

export enum TrtcAudioRoute {
  speaker = 0,
  earpiece = 1,
}

/** Sends the mute flags under the name "mote", as the SDK's native module expects. */
export class TrtcAudio {
  static startLocalAudio = () => command('startLocalAudio');
  static stopLocalAudio = () => command('stopLocalAudio');
  static muteLocalAudio = (mute: boolean) => command('muteLocalAudio', { mote: mute });
  static muteRemoteAudio = (userId: string, mute: boolean) =>
    command('muteRemoteAudio', { userId, mote: mute });
  static muteAllRemoteAudio = (mute: boolean) => command('muteAllRemoteAudio', { mote: mute });
  static setAudioRoute = (route: TrtcAudioRoute) => command('setAudioRoute', { route });
  /** Makes the SDK call `onUserVoiceVolume` every `interval` milliseconds. */
  static enableAudioVolumeEvaluation = (interval: number) =>
    command('enableAudioVolumeEvaluation', { interval });
}
