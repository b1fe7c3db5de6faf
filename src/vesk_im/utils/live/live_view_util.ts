/*
 * Connects native video views to the streams of the TRTC engine. When a view has been created, its
 * callback puts it into the slot of its type, stops and destroys an earlier view of the same user
 * there, and then starts the local preview or the remote stream. The host's camera starts later,
 * from a timer kept in the instance. `destroyAllViews` ends the registered views as well as a
 * start that is still pending.
 */
import { LogUtil } from '@/platform/log_util';
import { TrtcAudio } from '@/trtc_plugin/trtc_audio';
import { TrtcVideo } from '@/trtc_plugin/trtc_video';

import { TrtcViewEntity } from '../../entity/live/trtc_view_entity';
import { type StreamOptions, streamTypeOf, turnSubStream } from './public_stream_view_util';

/** Milliseconds between the creation of the host's view and the start of its stream. */
const HOST_DELAY = 500;

export enum CreateViewType {
  /** The host's shared screen. */
  hostScreenViewType = 'hostScreenViewType',
  hostView = 'hostView',
  /** The user's own camera. */
  userView = 'userView',
  otherView = 'otherView',
}

/** The video views of a private live room, one for each `CreateViewType`. */
export class LiveViewUtil {
  static readonly instance = new LiveViewUtil();

  private readonly slots = new Map<CreateViewType, TrtcViewEntity>();
  private hostTimer?: ReturnType<typeof setTimeout>;

  createStreamView(
    userId: string,
    type: CreateViewType,
    { isFrontCamera = false, isSubStreamRoteTo90 = false }: StreamOptions = {},
  ) {
    return TrtcVideo.createPlatformView(userId, viewId => {
      // Has to be read before the slot is overwritten below, as it holds the id of the view to
      // destroy.
      const before = this.slots.get(type);
      const entity = new TrtcViewEntity(userId, type === CreateViewType.hostScreenViewType);
      entity.viewId = viewId;
      this.slots.set(type, entity);
      LogUtil.v(`${userId}的视频视图创建成功,视图标识:${viewId}`);

      if (type === CreateViewType.userView) {
        if (before) {
          void TrtcVideo.stopLocalPreview();
          destroy(before);
        }
        return void TrtcVideo.startLocalPreview(isFrontCamera, viewId);
      }
      if (before?.userId === userId) {
        void TrtcVideo.stopRemoteView(userId, { streamType: streamTypeOf(before) });
        // `start` lifts this again. For the host's camera that is 500 ms later.
        void TrtcAudio.muteRemoteAudio(userId, true);
        destroy(before);
      }
      const start = () => {
        void TrtcVideo.startRemoteView(userId, viewId, { streamType: streamTypeOf(entity) });
        void TrtcAudio.muteRemoteAudio(userId, false);
      };
      if (type === CreateViewType.hostView) {
        // One start at most is pending. If view 3 is replaced by view 4 after 200 ms, the first
        // start is dropped, and the stream starts at 700 ms in view 4 instead of in the destroyed
        // view 3.
        clearTimeout(this.hostTimer);
        this.hostTimer = setTimeout(start, HOST_DELAY);
      } else start();
      if (entity.isSubStream) turnSubStream(userId, isSubStreamRoteTo90);
    });
  }

  destroyAllViews() {
    // A pending start would otherwise reopen the host's stream and unmute it after everything has
    // been stopped.
    clearTimeout(this.hostTimer);
    void TrtcVideo.stopAllRemoteView();
    void TrtcAudio.muteAllRemoteAudio(true);
    for (const [type, entity] of this.slots) {
      if (type === CreateViewType.userView) {
        void TrtcVideo.stopLocalPreview();
        void TrtcAudio.stopLocalAudio();
      }
      destroy(entity);
    }
    this.slots.clear();
  }
}

function destroy({ userId, viewId }: TrtcViewEntity) {
  LogUtil.v(`${userId}的视频视图销毁成功,视图标识:${viewId}`);
  if (viewId !== null) void TrtcVideo.destroyPlatformView(viewId);
}
