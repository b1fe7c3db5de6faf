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
  /** The view whose page waits. */
  view: BaseState;
  /** Whether the live is still on the air. If not, it says so to the user. */
  checkLiving: () => Promise<boolean>;
  feed: Omit<RollLivePageArg, 'fromRouteName'>;
  onOpened?: () => void;
}

/** Opens the feed at an item of a list. A live is entered only while it is on the air. */
export async function openLive({ item, view, checkLiving, feed, onOpened }: Options) {
  if (!Global.isLoginUserAccount()) return askToSignIn();
  const open = () => {
    HomeDragOverlay.remove();
    void VeskIM.instance.enterRollLive({ ...feed, fromRouteName: view.route?.settings.name ?? '' });
    onOpened?.();
  };
  if (!item.isLive) return open();

  // Whoever has not waited for the answer goes nowhere; the small window may have led her into its room meanwhile.
  let isLiving = false;
  const isHere = () => VeskApplication.routeObserver.page === view.route;
  view.showLoading({ afterDismiss: () => isLiving && isHere() && open() });
  isLiving = await checkLiving();
  view.hideLoading();
}
