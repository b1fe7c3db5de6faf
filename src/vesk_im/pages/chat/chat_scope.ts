import { createContext, useContext } from 'react';

import type { ChatMessageEntity } from '../../entity/chat/chat_message_entity';
import type { ChatBottomBarUtil } from '../../widgets/chat_bottom_bar/chat_bottom_bar_util';
import type { ChatActions } from './chat_actions';
import type { MessagePopMenu } from './menu/message_pop_menu';
import type { SendChatViewModel } from './model/send_chat_view_model';

/** The ways into one chat. Each also brings its newest message into sight. */
export interface SendMessageUtil {
  sendTextMessage(text: string): void;
  sendAudioMessage(path: string, seconds: number): void;
  resendMessage(entry: ChatMessageEntity): void;
}

/**
 * What the views of a chat reach of their page. Nothing of it is shared between two chats, so whatever is typed or
 * tapped in one can only go to its own people, however the pages come and go.
 */
export interface ChatScope {
  model: SendChatViewModel;
  sendMessageUtil: SendMessageUtil;
  bottomBar: ChatBottomBarUtil;
  popMenu: MessagePopMenu;
  actions: ChatActions;
}

export const ChatScopeContext = createContext<ChatScope | null>(null);

export function useChat(): ChatScope {
  const scope = useContext(ChatScopeContext);
  if (!scope) throw new Error('This view stands outside of a chat');
  return scope;
}
