import { useSyncExternalStore } from 'react';

import { VeskApplication } from '@/vesk_base/vesk_application';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { imContext } from '@/vesk_im/im_context';
import { ConversationPage } from '@/vesk_im/pages/conversation/conversation_page';
import { ConversationServicePage } from '@/vesk_im/pages/conversation/staff/conversation_service_page';

import { isStaffApp } from '../../config/settings';
import { LoginSuccessEvent } from '../../event/login/session_events';
import { UserViewModel } from '../../view_model/user_view_model';

function onSignIn(listener: () => void) {
  // A sign-in that was announced a moment ago has not reached the chats yet, and will not reach this listener.
  queueMicrotask(listener);
  return VeskApplication.eventBus.on(LoginSuccessEvent, listener);
}

/** The chats of the signed-in user. Each user gets a page of her own, laid out for her roles. */
export function MessagesTab() {
  const user = useSyncExternalStore(onSignIn, () => imContext.tid);
  const isSignedOut = useSelector(UserViewModel.instance, it => it.loggedOut);
  if (!user || isSignedOut) return null;
  return isStaffApp ? <ConversationServicePage key={user} isTab /> : <ConversationPage key={user} isTab />;
}
