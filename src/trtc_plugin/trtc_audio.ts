import { command } from './trtc_channel';

export enum TrtcAudioRoute {
  speaker = 0,
  earpiece = 1,
}

/** The native side reads every mute flag under "mote". */
export class TrtcAudio {
  static startLocalAudio = () => command('startLocalAudio');
  static stopLocalAudio = () => command('stopLocalAudio');
  static muteLocalAudio = (mute: boolean) => command('muteLocalAudio', { mote: mute });
  static muteRemoteAudio = (userId: string, mute: boolean) =>
    command('muteRemoteAudio', { userId, mote: mute });
  static muteAllRemoteAudio = (mute: boolean) => command('muteAllRemoteAudio', { mote: mute });
  static setAudioRoute = (route: TrtcAudioRoute) => command('setAudioRoute', { route });
  /** `onUserVoiceVolume` then comes every so many milliseconds. */
  static enableAudioVolumeEvaluation = (interval: number) =>
    command('enableAudioVolumeEvaluation', { interval });
}
