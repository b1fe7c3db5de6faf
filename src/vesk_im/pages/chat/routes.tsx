import { route } from '@/vesk_base/router/vesk_router';

import { ChatPage } from './chat_page';

/** What is known about a chat when it is opened. */
export interface ChatArg {
  /** The group's id on the platform's server. */
  id?: number | null;
  /** The IM SDK's id of the other person in a private chat; missing for a group. */
  userID?: string | null;
  /** The IM SDK's id of the group. */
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
  /** A text that is sent as soon as the chat has opened. */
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
