import { createContext, useContext } from 'react';

import type { ChatMessageEntity } from '../../entity/chat/chat_message_entity';
import type { ChatBottomBarUtil } from '../../widgets/chat_bottom_bar/chat_bottom_bar_util';
import type { ChatActions } from './chat_actions';
import type { MessagePopMenu } from './menu/message_pop_menu';
import type { SendChatViewModel } from './model/send_chat_view_model';

/** Sends to this chat, and scrolls to its newest message. */
export interface SendMessageUtil {
  sendTextMessage(text: string): void;
  sendAudioMessage(path: string, seconds: number): void;
  resendMessage(entry: ChatMessageEntity): void;
}

/** What the views of a chat can use. Each chat page has its own, so no input can end up in another chat. */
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
  if (!scope) throw new Error('useChat() needs a ChatScopeContext: render this view inside a ChatPage');
  return scope;
}
