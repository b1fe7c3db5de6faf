import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';
import { TrtcBase } from '@/trtc_plugin/trtc_base';
import { type TrtcCallbacks, TrtcWarningCode } from '@/trtc_plugin/trtc_event';
import { TrtcVideo } from '@/trtc_plugin/trtc_video';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { CallType } from '../../entity/calls/call_entities';

export interface RoomCallbacks extends Omit<
  TrtcCallbacks,
  'onWarning' | 'onConnectionLost' | 'onTryToReconnect' | 'onConnectionRecovery'
> {
  /** Another owner is about to take over the engine: leave the room now. */
  onReplaced?(): void;
}

async function request(name: string, groups: PermissionGroup[]): Promise<boolean> {
  for (const group of groups) {
    if (await permissions.request(group)) continue;
    ToastUtil.showNegativeToast(`请到“设置”中开启${name}权限`);
    return false;
  }
  return true;
}

function onWarning(code: number) {
  if (code === TrtcWarningCode.WARNING_VIDEO_PLAY_LAG) void TrtcVideo.setNetworkQosParam(1, 1);
  if (code === TrtcWarningCode.WARNING_VIDEO_RENDER_FAIL) ToastUtil.show('视频渲染失败');
  if (code === TrtcWarningCode.WARNING_ROOM_DISCONNECT) ToastUtil.show('网络已断开');
}

/** Shares the single TRTC engine between calls, private rooms and co-streams. Only its current owner can destroy it. */
export class TrtcUtil {
  static readonly instance = new TrtcUtil();

  static requestTrtcPermission = () =>
    request('摄像头及麦克风', [PermissionGroup.camera, PermissionGroup.microphone]);

  static requestMicPermission = () => request('麦克风', [PermissionGroup.microphone]);

  static requestCallPermission = (callType: CallType) =>
    callType === CallType.VideoType ? TrtcUtil.requestTrtcPermission() : TrtcUtil.requestMicPermission();

  isInit = false;
  isRegister = false;
  private owner: object | null = null;
  private onReplaced?: () => void;

  isOwner(owner: object) {
    return this.owner === owner;
  }

  init(owner: object, { onReplaced, ...callbacks }: RoomCallbacks = {}) {
    if (!this.isOwner(owner)) this.onReplaced?.();
    this.owner = owner;
    this.onReplaced = onReplaced;
    if (!this.isInit) void TrtcBase.sharedInstance();
    this.isInit = this.isRegister = true;
    TrtcBase.registerCallback({
      ...callbacks,
      onWarning,
      onConnectionLost: () => ToastUtil.show('连接已断开...'),
      onTryToReconnect: () => ToastUtil.show('正在重连中...'),
      onConnectionRecovery: () => ToastUtil.show('连接已恢复...'),
    });
  }

  /** Stops the engine's events for `owner`, but does not destroy the engine. */
  unregisterCallback(owner: object) {
    if (!this.isOwner(owner) || !this.isRegister) return;
    this.isRegister = false;
    this.onReplaced = undefined;
    TrtcBase.unregisterCallback();
  }

  unInit(owner: object) {
    if (!this.isOwner(owner)) return;
    this.unregisterCallback(owner);
    this.isInit = false;
    this.owner = null;
    void TrtcBase.destroySharedInstance();
  }
}
