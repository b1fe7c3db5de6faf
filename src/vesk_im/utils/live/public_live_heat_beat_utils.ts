/*
 * Sends a numbered message to the host's account every three seconds, and reports the same period
 * as viewing time. One heartbeat runs at a time: a start for another group replaces it. The object
 * in `running` also identifies the current run, so that a beat can tell after waiting whether it
 * has been stopped or replaced.
 */
import { LoginStatusEnum } from '@/easy_im/entity/connection_entity';
import { CustomMessageNode } from '@/easy_im/entity/message_node';
import { LogUtil } from '@/platform/log_util';

import { HeartBeatImBean, LiveMessageType } from '../../entity/live/live_message_entities';
import { AppImClient } from '../im/app_im_client';
import { type LiveContext, PubLiveGioManage } from './pub_live_gio_manage';

const PERIOD = 3000;

interface Heartbeat {
  groupId: string;
  room: LiveContext;
  seq: number;
  timer: ReturnType<typeof setInterval>;
}

/** Tells the anchor that the user is still watching. Continues in the floating window after the page has closed. */
export class PublicLiveHeatBeatUtils {
  static readonly getInstance = new PublicLiveHeatBeatUtils();

  private running: Heartbeat | null = null;

  /** If the heartbeat of this room is already running, it continues with the next `seq`. */
  startSendHeartbeatMessage(groupId: string, room: LiveContext) {
    // The timer and `seq` go on, and the next beat uses the new room data.
    if (this.running?.groupId === groupId) return void (this.running.room = room);
    clearInterval(this.running?.timer);
    const timer = setInterval(() => this.beat(heartbeat).catch(error => LogUtil.v(error)), PERIOD);
    const heartbeat = { groupId, room, seq: 0, timer };
    this.running = heartbeat;
  }

  endSendHeartbeatMessage(groupId: string) {
    // A late end for the previous room must not stop the heartbeat of the current one.
    if (this.running?.groupId !== groupId) return;
    clearInterval(this.running.timer);
    this.running = null;
  }

  private async beat(heartbeat: Heartbeat) {
    const { groupId, room } = heartbeat;
    const { loginManager, messageManager } = AppImClient.instance;
    const beat = HeartBeatImBean.fromJson({
      type: LiveMessageType.heartbeat,
      seq: ++heartbeat.seq,
      clientTime: Date.now(),
      groupId,
    });
    LogUtil.v(`直播间的groupId是：${groupId}`);
    const status = await loginManager.getLoginStatus();
    // The heartbeat may have ended or been replaced while the status was loading.
    if (this.running !== heartbeat) return;
    if (status === LoginStatusEnum.Logout) return this.endSendHeartbeatMessage(groupId);
    // Reported before sending, so these 3 seconds count even if the message fails.
    PubLiveGioManage.liveViewTime(room, String(PERIOD / 1000));
    await messageManager.sendHeartbeat({
      node: CustomMessageNode.of(JSON.stringify(beat)),
      receiver: room.hostId,
    });
  }
}
