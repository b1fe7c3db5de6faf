import { LogUtil } from '@/platform/log_util';
import { overlay } from '@/platform/view/overlay_host';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';
import type { RollLiveItem } from '@/vesk_im/entity/roll_live_entity';
import { ImPublicVoiceMute, type ShowLiveWindowEvent } from '@/vesk_im/event/live_event';
import { AppImClient } from '@/vesk_im/utils/im/app_im_client';
import { imContext } from '@/vesk_im/im_context';
import { VeskIM } from '@/vesk_im/vesk_im';

import { Global } from '../../../config/global';
import { settings } from '../../../config/settings';
import { GoLoginEvent } from '../../../event/login/session_events';
import { FlowView } from './flow_view';

type Room = ShowLiveWindowEvent & { item: RollLiveItem; groupId: string };

const bus = VeskApplication.eventBus;

const quit = (groupID: string) => {
  AppImClient.instance.groupManager.quitGroup({ groupID }).catch(error => LogUtil.v(error));
};

const streamOf = ({ roomLiveMediaVO }: RollLiveItem) =>
  `${settings.liveUrl}${imContext.trtcAppId}_public_app_${roomLiveMediaVO?.roomId}.flv`;

/** The one window in which a live room goes on above all pages. */
export class HomeDragOverlay {
  private static takeAway: (() => void) | null = null;
  /** The user is still a member of the room's group. */
  private static groupId: string | null = null;
  /** The room itself is still open, below another page. */
  static isPagePushShow = false;

  static show(room: Room) {
    const { groupId, isPagePushShow, item } = room;
    if (HomeDragOverlay.groupId && HomeDragOverlay.groupId !== groupId) quit(HomeDragOverlay.groupId);
    HomeDragOverlay.groupId = groupId;
    HomeDragOverlay.isPagePushShow = isPagePushShow;
    // One of the two is heard.
    if (isPagePushShow) bus.fire(new ImPublicVoiceMute(true));

    HomeDragOverlay.takeAway?.();
    HomeDragOverlay.takeAway = overlay.insert(() => (
      <FlowView
        url={streamOf(item)}
        onTap={() => HomeDragOverlay.goBackTo(room)}
        onClose={() => HomeDragOverlay.remove()}
      />
    ));
  }

  /** With the window the user leaves the room, unless that is still open. */
  static remove() {
    if (!HomeDragOverlay.isPagePushShow && HomeDragOverlay.groupId) {
      quit(HomeDragOverlay.groupId);
      HomeDragOverlay.groupId = null;
    }
    HomeDragOverlay.takeAway?.();
    HomeDragOverlay.takeAway = null;
  }

  private static goBackTo({ item, onePageData, currentType, typeList, routeName }: Room) {
    if (!Global.isLoginUserAccount()) {
      bus.fire(new GoLoginEvent());
      void VeskEventTracker.trackCustomEvent('loginPageView', { loginSource_var: '直播间' });
      return;
    }
    HomeDragOverlay.remove();
    if (HomeDragOverlay.isPagePushShow) {
      bus.fire(new ImPublicVoiceMute(false));
      NavigatorUtils.popUntil('/live/rollLivePage');
      return;
    }
    const isSame = (it: RollLiveItem) => it.mediaType === item.mediaType && it.media?.id === item.media?.id;
    const index = onePageData?.list?.findIndex(isSame) ?? -1;
    if (index < 0) return;
    void VeskIM.instance.enterRollLive({
      index,
      onePageData: onePageData!,
      currentType,
      typeList,
      fromRouteName: routeName,
    });
  }
}
