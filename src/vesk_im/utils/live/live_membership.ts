import { LogUtil } from '@/platform/log_util';

import { imContext } from '../../im_context';
import { AppImClient } from '../im/app_im_client';
import { PublicLiveHeatBeatUtils } from './public_live_heat_beat_utils';

/** The last step that was begun for each group. */
const steps = new Map<string, Promise<unknown>>();

/** Otherwise a viewer who comes back finds herself a member while her leaving is under way, and hears nothing. */
function inTurn<T>(groupID: string, step: () => Promise<T>): Promise<T> {
  const done = steps.get(groupID)?.then(step) ?? step();
  const last: Promise<unknown> = done
    .catch(() => {})
    .then(() => steps.get(groupID) === last && steps.delete(groupID));
  steps.set(groupID, last);
  return done;
}

/** The user's place in the groups of public live rooms. */
export class LiveMembership {
  /** Fails with the service's error. `isWanted` spares a room that has been swiped away the visit. */
  static join(groupID: string, isWanted: () => boolean): Promise<void> {
    const { groupManager } = AppImClient.instance;
    return inTurn(groupID, async () => {
      const members = await groupManager.getGroupMemberList({ groupID }).catch(() => []);
      if (isWanted() && !members.some(it => it.userID === imContext.tid))
        await groupManager.joinGroup({ groupID });
    });
  }

  /** Ends the room's heartbeat too. */
  static leave(groupID: string) {
    PublicLiveHeatBeatUtils.getInstance.endSendHeartbeatMessage(groupID);
    inTurn(groupID, () => AppImClient.instance.groupManager.quitGroup({ groupID })).catch(error =>
      LogUtil.v(error),
    );
  }
}
