import { overlay } from '@/platform/view/overlay_host';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import type { RollLiveItem } from '@/vesk_im/entity/live/roll_live_entity';
import type { ShowLiveWindowEvent } from '@/vesk_im/event/live_event';
import { liveStreamUrl } from '@/vesk_im/utils/live/live_ids';
import { LiveMembership } from '@/vesk_im/utils/live/live_membership';
import { VeskIM } from '@/vesk_im/vesk_im';

import { Global } from '../../../config/global';
import { askToSignIn } from '../../../utils/when_signed_in';
import { FlowView } from './flow_view';

type Room = ShowLiveWindowEvent & { item: RollLiveItem; groupId: string };

/** The floating window that keeps playing a live room above all pages. There is at most one. */
export class HomeDragOverlay {
  private static takeAway: (() => void) | null = null;
  /** Id of the room's chat group while the user is still a member of it; otherwise null. */
  private static groupId: string | null = null;
  /** True if the room's own page is still open, below another page. */
  static isPagePushShow = false;

  static show(room: Room) {
    const { groupId, isPagePushShow, item } = room;
    if (HomeDragOverlay.groupId && HomeDragOverlay.groupId !== groupId)
      LiveMembership.leave(HomeDragOverlay.groupId);
    HomeDragOverlay.groupId = groupId;
    HomeDragOverlay.isPagePushShow = isPagePushShow;

    HomeDragOverlay.takeAway?.();
    HomeDragOverlay.takeAway = overlay.insert(() => (
      <FlowView
        url={liveStreamUrl(item.roomLiveMediaVO?.roomId)}
        onTap={() => HomeDragOverlay.goBackTo(room)}
        onClose={() => HomeDragOverlay.remove()}
      />
    ));
  }

  /** Called when a room's page closes. Returns whether the window stays; if so, closing it leaves the chat group. */
  static keepRoomOpen(): boolean {
    if (!HomeDragOverlay.takeAway) return false;
    HomeDragOverlay.isPagePushShow = false;
    return true;
  }

  /** Closes the window. Also leaves the room's group, unless the room's page is still open. */
  static remove() {
    if (!HomeDragOverlay.isPagePushShow && HomeDragOverlay.groupId) {
      LiveMembership.leave(HomeDragOverlay.groupId);
      HomeDragOverlay.groupId = null;
    }
    HomeDragOverlay.takeAway?.();
    HomeDragOverlay.takeAway = null;
  }

  /** Returns to the room. If the room cannot open now, as during a call, the window stays. */
  private static goBackTo({ item, onePageData, currentType, typeList, routeName }: Room) {
    if (!Global.isLoginUserAccount()) return askToSignIn('直播间');
    if (HomeDragOverlay.isPagePushShow) {
      HomeDragOverlay.remove();
      return NavigatorUtils.popUntil('/live/rollLivePage');
    }
    const isSame = (it: RollLiveItem) => it.mediaType === item.mediaType && it.media?.id === item.media?.id;
    const index = onePageData?.list?.findIndex(isSame) ?? -1;
    if (index < 0) return HomeDragOverlay.remove();
    const feed = { index, onePageData: onePageData!, currentType, typeList, fromRouteName: routeName };
    return VeskIM.instance.enterRollLive(feed, () => HomeDragOverlay.remove());
  }
}
