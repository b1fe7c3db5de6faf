import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { ImRedDotChangedEvent, ImServiceRedDotChangedEvent } from '../../../event/conversation_event';
import { VeskIMApplication } from '../../../vesk_im_application';

/** The unread messages of an agent's two tabs. The app around hears of their sum. */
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
    // The chats may have been there before the page.
    VeskIMApplication.instance.caculateUnreadNum();
  }
}
