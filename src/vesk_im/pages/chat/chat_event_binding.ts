/*
 * Subscribes an open chat to messages of the IM SDK, to events of the app and to changes of the
 * network, and passes them to the view model. Call initEventBusListener once per instance, since a
 * second call would register all handlers again, and dispose when the chat closes.
 */
import { ImClient } from '@/easy_im/im_client';
import type { ImMessageListener } from '@/easy_im/listeners';
import { connectivity } from '@/platform/device/connectivity';
import { Subscriptions } from '@/vesk_base/utils/subscriptions';

import { ConnectEvent } from '../../event/connection_event';
import { ServiceStatusChangedEvent, SyncServerEvent } from '../../event/conversation_event';
import { CustomerGroupCreatedEvent, CustomerGroupDismissedEvent } from '../../event/group_event';
import { PrivateAnchorOffEvent } from '../../event/live_event';
import type { SendChatViewModel } from './model/send_chat_view_model';

/** Forwards events of the IM SDK and of the app to the view model of an open chat. */
export class ChatEventBinding {
  private readonly subscriptions = new Subscriptions();

  constructor(private readonly model: SendChatViewModel) {}

  initEventBusListener() {
    const { model, subscriptions } = this;
    const listener: ImMessageListener = {
      onNewMessage: message => model.handleNewMessage(message),
      onMessageSendSucc: message => model.handleMessageSendSucc(message),
      onMessageSendFail: report => model.handleMessageSendFail(report),
      onMessageRevoked: msgID => model.handleMessageRevoked(msgID),
    };
    ImClient.instance.addMessageListener(listener);
    // Removal gets the same object that was added, so other listeners of the client stay
    // registered.
    subscriptions.add(() => ImClient.instance.removeMessageListener(listener));

    subscriptions.on(PrivateAnchorOffEvent, event => {
      if (this.isAboutThisChat(event))
        return event.stopped ? model.finishCurrentLive() : model.getCurrentLive();
    });
    subscriptions.on(ServiceStatusChangedEvent, event => {
      if (this.isAboutThisChat(event)) model.update({ serverStatus: event.status });
    });

    // Asks the model first, so a signal that comes while nothing is outstanding causes no request.
    // The three sources below can therefore overlap.
    const tryAgain = () => model.needsAnotherTry && model.loadOlder();
    subscriptions.on(ConnectEvent, ({ isConnected }) => isConnected && tryAgain());
    subscriptions.on(SyncServerEvent, tryAgain);
    subscriptions.add(connectivity.listen(connection => void (connection !== 'none' && tryAgain())));

    // The handlers below concern only a user's conversation with customer service, so general ones
    // must be registered above this return.
    if (!model.isUserCustomerConversation) return;
    subscriptions.on(CustomerGroupCreatedEvent, () => model.setConversationAvaliable(true));
    subscriptions.on(CustomerGroupDismissedEvent, () => {
      model.setConversationAvaliable(false);
      // The old session's timer is stopped before a new session is started.
      model.customerService.stopTimer();
      return model.customerService.handleStartCustomerService();
    });
  }

  dispose() {
    this.subscriptions.end();
  }

  /**
   * A chat with a group id is matched by the group alone, even if it also has a user id. Without
   * either id nothing matches, so two missing ids are not taken for equal.
   */
  private isAboutThisChat({ userId, groupId }: { userId: string | null; groupId: string | null }) {
    const { userID, groupID } = this.model.chatArg;
    return groupID ? groupId === groupID : !!userID && userId === userID;
  }
}
