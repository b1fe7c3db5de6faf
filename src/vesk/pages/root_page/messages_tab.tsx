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
  // If `LoginSuccessEvent` fired just before this subscription, `imContext.tid` is set a moment later: check it again.
  queueMicrotask(listener);
  return VeskApplication.eventBus.on(LoginSuccessEvent, listener);
}

/** The chats of the logged-in user. A new user gets a new page, since its layout depends on the user's roles. */
export function MessagesTab() {
  const user = useSyncExternalStore(onSignIn, () => imContext.tid);
  const isSignedOut = useSelector(UserViewModel.instance, it => it.loggedOut);
  if (!user || isSignedOut) return null;
  return isStaffApp ? <ConversationServicePage key={user} isTab /> : <ConversationPage key={user} isTab />;
}
