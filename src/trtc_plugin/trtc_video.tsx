/*
 * Starts and stops the local preview and remote video by sending commands to the native module,
 * and creates the views that show them. A view reports its id through `onViewCreated`, and the
 * start commands take that id as `viewId`, so the view has to exist first.
 */
import { command, trtcChannel } from './trtc_channel';
import { TrtcVideoView } from './trtc_video_view';

export enum TrtcStreamType {
  camera = 0,
  /** A shared screen. */
  sub = 2,
}

export class TrtcVideo {
  static startLocalPreview = (frontCamera: boolean, viewId: number) =>
    command('startLocalPreview', { frontCamera, viewId });
  static stopLocalPreview = () => command('stopLocalPreview');
  static switchCamera = () => command('switchCamera');

  static startRemoteView = (userId: string, viewId: number, { streamType = TrtcStreamType.camera } = {}) =>
    command('startRemoteView', { userId, streamType, viewId });
  /**
   * Without an option this names the camera stream; pass `sub` to name a shared screen.
   */
  static stopRemoteView = (userId: string, { streamType = TrtcStreamType.camera } = {}) =>
    command('stopRemoteView', { userId, streamType });
  static stopAllRemoteView = () => command('stopAllRemoteView');

  static setNetworkQosParam = (preference: number, controlMode: number) =>
    command('setNetworkQosParam', { preference, controlMode });

  /** Fills its parent. The `key` keeps the native view across renders for as long as it shows the same user. */
  static createPlatformView = (userId: string, onViewCreated?: (viewId: number) => void) => (
    <TrtcVideoView key={userId} userId={userId} onViewCreated={onViewCreated} />
  );

  /**
   * Calls the channel directly because the reply is a boolean, while `command` is typed to return
   * nothing.
   */
  static destroyPlatformView = (viewId: number) =>
    trtcChannel.invoke<boolean>('destroyPlatformView', { viewId });
}
