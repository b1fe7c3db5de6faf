import {
  HiddenLiveWindowEvent,
  PrivatePageEnterEvent,
  ShowLiveWindowEvent,
} from '@/vesk_im/event/live_event';

import { UserViewModel } from '../../view_model/user_view_model';
import { HomeDragOverlay } from '../home/live/home_drag_overlay';
import { Binding } from './binding';

/** Opens and closes the floating window of the public live rooms. */
export class LiveWindowBinding extends Binding {
  override start() {
    this.on(ShowLiveWindowEvent, event => {
      const { item, onePageData, groupId } = event;
      if (item && onePageData && groupId) HomeDragOverlay.show({ ...event, item, groupId });
    });
    this.on(HiddenLiveWindowEvent, () => HomeDragOverlay.remove());
    this.on(PrivatePageEnterEvent, () => HomeDragOverlay.remove());

    const user = UserViewModel.instance;
    this.addStop(user.addListener(() => user.loggedOut && HomeDragOverlay.remove()));
  }
}
