import { command } from './trtc_channel';

export enum TrtcScene {
  call = 0,
  live = 1,
}

/** The role of who may be seen and heard in a live. */
export const TRTC_ROLE_ANCHOR = 20;

export class TrtcRoom {
  /** The outcome arrives as `onEnterRoom`. */
  static enterRoom(
    sdkAppId: number,
    userId: string,
    userSig: string,
    roomId: number,
    scene: TrtcScene,
    { role = null }: { role?: number | null } = {},
  ) {
    return command('enterRoom', { sdkAppId, userId, userSig, roomId, scene, role, streamId: null });
  }

  static exitRoom = () => command('exitRoom');
  static sendCustomCmdMsg = (message: Record<string, unknown>) => command('sendCustomCmdMsg', message);
}
