import { useCallback, useContext } from 'react';

import { VeskApplication } from '@/vesk_base/vesk_application';
import { SurroundingsContext } from '@/vesk_base/widgets/scope';

import type { ChatConversationEntity } from '../../entity/chat/chat_conversation_entity';
import { openConversation } from './open_conversation';
import type { FolderRoute } from './routes';

/** Returns the tap handler of a row. It ignores taps while a chat slides in: they would open a second chat. */
export function useOpenConversation(folder?: FolderRoute) {
  const { route } = useContext(SurroundingsContext);
  return useCallback(
    (row: ChatConversationEntity) => {
      if (route === VeskApplication.routeObserver.top) openConversation(row, folder);
    },
    [route, folder],
  );
}
