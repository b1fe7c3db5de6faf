import { LogUtil } from '@/platform/log_util';

import { imContext } from '../../im_context';
import { AppImClient } from '../im/app_im_client';
import { PublicLiveHeatBeatUtils } from './public_live_heat_beat_utils';

/** By group: its last join or leave, until that has ended. */
const steps = new Map<string, Promise<unknown>>();

/**
 * Runs the joins and leaves of a group one after the other. Otherwise a viewer who returns during a leave would still
 * be in the list of members, not join again, and receive no messages.
 */
function inTurn<T>(groupID: string, step: () => Promise<T>): Promise<T> {
  const done = steps.get(groupID)?.then(step) ?? step();
  const last: Promise<unknown> = done
    .catch(() => {})
    .then(() => steps.get(groupID) === last && steps.delete(groupID));
  steps.set(groupID, last);
  return done;
}

/** Joins and leaves the chat groups of public live rooms. */
export class LiveMembership {
  /** Joins a group, unless `isWanted` returns false: the user has left the room. Rejects with the SDK's error. */
  static join(groupID: string, isWanted: () => boolean): Promise<void> {
    const { groupManager } = AppImClient.instance;
    return inTurn(groupID, async () => {
      const members = await groupManager.getGroupMemberList({ groupID }).catch(() => []);
      if (isWanted() && !members.some(it => it.userID === imContext.tid))
        await groupManager.joinGroup({ groupID });
    });
  }

  /** Leaves a group, and stops the heartbeat of its room. */
  static leave(groupID: string) {
    PublicLiveHeatBeatUtils.getInstance.endSendHeartbeatMessage(groupID);
    inTurn(groupID, () => AppImClient.instance.groupManager.quitGroup({ groupID })).catch(error =>
      LogUtil.v(error),
    );
  }
}
