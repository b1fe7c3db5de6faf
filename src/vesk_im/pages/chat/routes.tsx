import { route } from '@/vesk_base/router/vesk_router';

import { ChatPage } from './chat_page';

/** What a chat is opened with. What is missing is not known. */
export interface ChatArg {
  /** The platform's id of the group. */
  id?: number | null;
  /** The other person at the message service, or one of its special chats. */
  userID?: string | null;
  /** The group at the message service. */
  groupID?: string | null;
  showName?: string;
  type?: number | null;
  businessId?: number | null;
  businessType?: number | null;
  status?: number | null;
  serveName?: string | null;
  serveStatus?: number | null;
  hasConversation?: boolean;
  canSendMessage?: boolean;
  systemUserId?: number | null;
  c2cReplyApi?: boolean;
  /** Sent as soon as the chat has opened; so is `msgData`, as a custom message. */
  textData?: string;
  msgData?: Record<string, unknown>;
  /** A card that the chat shows above the input bar. */
  floatData?: { type: string; data: unknown };
  customerType?: number | null;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/im/chat': { arg: ChatArg };
  }
}

export const chatRoutes = [
  route('/im/chat', arg => <ChatPage arg={arg} />, {
    example: () => ({ userID: 'brask_3001', showName: '林屿', hasConversation: true, canSendMessage: true }),
  }),
];
