import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { ImRedDotChangedEvent, ImServiceRedDotChangedEvent } from '../../../event/conversation_event';
import { VeskIMApplication } from '../../../vesk_im_application';

/** The numbers of unread messages in an agent's two tabs. Their sum is fired as an event for the rest of the app. */
export class ConversationServiceViewModel extends ViewStateModel {
  leftRedDotNum = 0;
  rightRedDotNum = 0;

  start() {
    this.on(ImServiceRedDotChangedEvent, ({ leftNum, rightNum }) => {
      this.leftRedDotNum = leftNum;
      this.rightRedDotNum = rightNum;
      this.notifyListeners({ refreshVM: false });
      VeskApplication.eventBus.fire(new ImRedDotChangedEvent(leftNum + rightNum));
    });
    // Fires that event again: the chats may have loaded before this page was opened.
    VeskIMApplication.instance.caculateUnreadNum();
  }
}
