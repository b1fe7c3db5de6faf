import { VeskApplication } from '@/vesk_base/vesk_application';
import type { BaseState } from '@/vesk_base/widgets/base_state';
import type { RollLiveItem } from '@/vesk_im/entity/live/roll_live_entity';
import { type RollLivePageArg } from '@/vesk_im/pages/live/routes';
import { VeskIM } from '@/vesk_im/vesk_im';

import { Global } from '../../../config/global';
import { askToSignIn } from '../../../utils/when_signed_in';
import { HomeDragOverlay } from './home_drag_overlay';

interface Options {
  item: RollLiveItem;
  /** The view that was tapped; its page shows the loading overlay. */
  view: BaseState;
  /** Returns whether the live room is still on air, and tells the user if not. */
  checkLiving: () => Promise<boolean>;
  feed: Omit<RollLivePageArg, 'fromRouteName'>;
  onOpened?: () => void;
}

/** Opens the full-screen feed at an item of a list. A live room opens only if it is still on air. */
export async function openLive({ item, view, checkLiving, feed, onOpened }: Options) {
  if (!Global.isLoginUserAccount()) return askToSignIn();
  const open = () => {
    const arg = { ...feed, fromRouteName: view.route?.settings.name ?? '' };
    void VeskIM.instance.enterRollLive(arg, () => HomeDragOverlay.remove());
    onOpened?.();
  };
  if (!item.isLive) return open();

  // Don't open the room if the user has closed the loading overlay, or has left the page through the floating window.
  let isLiving = false;
  const isHere = () => VeskApplication.routeObserver.page === view.route;
  view.showLoading({ afterDismiss: () => isLiving && isHere() && open() });
  isLiving = await checkLiving();
  view.hideLoading();
}
