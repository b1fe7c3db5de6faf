import type { ReactElement } from 'react';

import { LogUtil } from '@/platform/log_util';
import { overlay } from '@/platform/view/overlay_host';
import { TrtcAudio } from '@/trtc_plugin/trtc_audio';
import { TrtcVideo } from '@/trtc_plugin/trtc_video';

import type { RtcMemberEntity } from '../../entity/calls/call_entities';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';

/** The floating window and the video views of one call. Each call has its own instance. */
export class RtcFlowViewManager {
  private static current: RtcFlowViewManager | null = null;

  static get instance() {
    return (RtcFlowViewManager.current ??= new RtcFlowViewManager());
  }

  isFrontCamera = true;
  /** Closes the floating window; null while it is not open. */
  callOverlay: (() => void) | null = null;

  createCallOverlay(window: ReactElement) {
    this.callOverlay ??= overlay.insert(() => window);
  }

  removeCallOverlay() {
    this.callOverlay?.();
    this.callOverlay = null;
  }

  /** Creates a view with a member's video. Only the newest view shows it: the SDK stops the video in the last one. */
  createStreamView(member: RtcMemberEntity) {
    return TrtcVideo.createPlatformView(member.userId, viewId => this.bind(member, viewId));
  }

  destroyAllViews() {
    void TrtcVideo.stopAllRemoteView();
    void TrtcAudio.muteAllRemoteAudio(true);
    void TrtcVideo.stopLocalPreview();
    void TrtcAudio.stopLocalAudio();
    const { ownEntity, otherEntity } = IMRtcManager.instance;
    for (const member of [ownEntity, otherEntity]) if (member) this.destroyView(member);
  }

  unInit() {
    this.removeCallOverlay();
    RtcFlowViewManager.current = null;
  }

  private bind(member: RtcMemberEntity, viewId: number) {
    // A view that is created after the call has ended must not switch the camera on again.
    if (RtcFlowViewManager.current !== this || IMRtcManager.instance.otoCallViewModel?.hasEnded) return;
    const isOwn = member === IMRtcManager.instance.ownEntity;
    if (member.viewId !== null)
      void (isOwn ? TrtcVideo.stopLocalPreview() : TrtcVideo.stopRemoteView(member.userId));
    this.destroyView(member);
    LogUtil.v(`${member.userId}的视频视图创建成功,视图标识:${viewId}`);
    member.viewId = viewId;
    if (isOwn) void TrtcVideo.startLocalPreview(this.isFrontCamera, viewId);
    else if (member.isVideoAvailable) void TrtcVideo.startRemoteView(member.userId, viewId);
  }

  private destroyView(member: RtcMemberEntity) {
    if (member.viewId !== null) void TrtcVideo.destroyPlatformView(member.viewId);
    member.viewId = null;
  }
}
