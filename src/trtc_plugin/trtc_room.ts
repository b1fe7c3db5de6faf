import { TrtcBase } from './trtc_base';
import { command } from './trtc_channel';

export enum TrtcScene {
  call = 0,
  live = 1,
}

/** The role of members who may send sound and video in a live room. */
export const TRTC_ROLE_ANCHOR = 20;

export class TrtcRoom {
  /** The outcome arrives as `onEnterRoom`. */
  static async enterRoom(
    sdkAppId: number,
    userId: string,
    userSig: string,
    roomId: number,
    scene: TrtcScene,
    { role = null }: { role?: number | null } = {},
  ) {
    const refuse = TrtcBase.refusal();
    try {
      await command('enterRoom', { sdkAppId, userId, userSig, roomId, scene, role, streamId: null });
    } catch (error) {
      refuse();
      throw error;
    }
  }

  static exitRoom = () => command('exitRoom');
  static sendCustomCmdMsg = (message: Record<string, unknown>) => command('sendCustomCmdMsg', message);
}
