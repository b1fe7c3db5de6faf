/*
 * Extends the SDK's signaling manager with a listener that parses the payload of each received
 * invitation and passes it on as an app event.
 */
import type { SignalingInfoEntity } from '@/easy_im/entity/connection_entity';
import { ImClient } from '@/easy_im/im_client';
import type { ImSignalingListener } from '@/easy_im/listeners';
import { ImSignalingManager } from '@/easy_im/managers/im_signaling_manager';
import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { AudioVideoSignalingEntity } from '../../../entity/calls/audio_video_signaling_entity';
import { AudioVideoSignalingEvent } from '../../../event/audio_video_signaling_event';

/** Sends the signals of calls, and fires an event for each received one. */
export class SignalingManager extends ImSignalingManager implements ImSignalingListener {
  addListener() {
    ImClient.instance.addSignalingListener(this);
  }

  removeListener() {
    ImClient.instance.removeSignalingListener(this);
  }

  /**
   * `data` is JSON text with the details of the call, while `inviter` comes from the signal around
   * it and is handed on separately. An invitation without data is ignored.
   */
  onReceiveNewInvitation({ data, inviter }: SignalingInfoEntity) {
    if (!data) return;
    const signal = AudioVideoSignalingEntity.fromJson(JSON.parse(data));
    LogUtil.v('收到信令，通知出去');
    VeskApplication.eventBus.fire(new AudioVideoSignalingEvent(signal, inviter));
  }
}
