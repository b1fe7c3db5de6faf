/*
 * Builds the video views of a public live room, and starts and stops the streams shown in them.
 * `newCreateStreamView` and `destroyView` share the caller's `TrtcViewEntity`, whose `viewId` is
 * the current native view, or null if there is none. The signed-in user gets a preview of the
 * camera, and anyone else a remote stream.
 */
import { Platform } from 'react-native';

import { LogUtil } from '@/platform/log_util';
import { TrtcSubStream } from '@/trtc_plugin/trtc_sub_stream';
import { TrtcStreamType, TrtcVideo } from '@/trtc_plugin/trtc_video';

import type { TrtcViewEntity } from '../../entity/live/trtc_view_entity';
import { imContext } from '../../im_context';
import { LiveIjkPlayerView } from '../../pages/viewers/live_ijk_player_view';

export interface StreamOptions {
  isFrontCamera?: boolean;
  /** Rotates the shared screen by 90°, so that it fills the phone's screen. */
  isSubStreamRoteTo90?: boolean;
}

/**
 * Starting and stopping both derive the type from the entity, so that a stop names the stream that
 * was started.
 */
export const streamTypeOf = ({ isSubStream }: TrtcViewEntity) =>
  isSubStream ? TrtcStreamType.sub : TrtcStreamType.camera;

/** The SDK rotates in opposite directions on Android and iOS. */
export function turnSubStream(userId: string, isTurned: boolean) {
  // Counted in quarter turns: 1 is 90°, and 3 is 270°, the same as 90° the other way.
  const quarters = Platform.OS === 'android' ? 3 : 1;
  void TrtcSubStream.setRemoteSubStreamViewRotation(userId, isTurned ? quarters : 0);
}

/** The video views of a public live room: one player for viewers, or one view for each person while co-streaming. */
export class PublicStreamViewUtil {
  static readonly instance = new PublicStreamViewUtil();

  createVisitorPlayerView(url: string | null, { isExternalPlayUrl = false } = {}) {
    return url ? <LiveIjkPlayerView url={url} isExternalPlayUrl={isExternalPlayUrl} /> : null;
  }

  newCreateStreamView(
    entity: TrtcViewEntity,
    { isFrontCamera = false, isSubStreamRoteTo90 = false }: StreamOptions = {},
  ) {
    const { userId } = entity;
    return TrtcVideo.createPlatformView(userId, viewId => {
      // The old view has to go before the new id is stored: `destroyView` reads the id from the
      // entity and then sets it to null.
      if (entity.viewId !== null && entity.viewId !== viewId) this.destroyView(entity);
      entity.viewId = viewId;
      LogUtil.v(`${userId}的视频视图创建成功,视图标识:${viewId}`);
      if (userId === imContext.tid) void TrtcVideo.startLocalPreview(isFrontCamera, viewId);
      else void TrtcVideo.startRemoteView(userId, viewId, { streamType: streamTypeOf(entity) });
      turnSubStream(userId, isSubStreamRoteTo90);
    });
  }

  destroyView(entity: TrtcViewEntity) {
    if (entity.userId === imContext.tid) void TrtcVideo.stopLocalPreview();
    else void TrtcVideo.stopRemoteView(entity.userId, { streamType: streamTypeOf(entity) });
    if (entity.viewId !== null) void TrtcVideo.destroyPlatformView(entity.viewId);
    // Keeps a second call from destroying the same native view again.
    entity.viewId = null;
  }
}
