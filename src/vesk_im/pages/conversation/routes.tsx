/*
 * Connects the paths of the conversation pages with the components that draw them. The interface
 * gives the router's types the paths, and the array supplies the matching render functions, so a
 * new page needs an entry in both.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { ConversationServiceTitleType as Kind } from '../../config/vesk_im_config';
import { ConversationPage, ConversationPrivateChatPage } from './conversation_page';
import { ConversationSearchPage } from './search/conversation_search_page';
import { ConversationServicePage } from './staff/conversation_service_page';
import { ConversationServicePrivateChatPage } from './staff/staff_list';

/** The pages with the folded private chats, one for each list of chats. */
export type FolderRoute = `/im/conversation${'' | 'ServiceLeft' | 'ServiceOne' | 'ServiceRight'}/private`;

/**
 * Merges these paths into the router's own interface, just as the chat's routes do; none of the
 * render functions below takes an argument.
 */
declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/im/conversation': Plain;
    '/im/conversation/private': Plain;
    '/im/conversationSearch': Plain;
    '/im/conversationService': Plain;
    '/im/conversationServiceLeft/private': Plain;
    '/im/conversationServiceOne/private': Plain;
    '/im/conversationServiceRight/private': Plain;
  }
}

/**
 * The three staff folders share one component and differ only in `kind`: Left passes advisory, One
 * message and Right service. Each path must keep its kind, since nothing else tells the page which
 * list it belongs to.
 */
export const conversationRoutes = [
  route('/im/conversation', () => <ConversationPage />),
  route('/im/conversation/private', () => <ConversationPrivateChatPage />),
  route('/im/conversationSearch', () => <ConversationSearchPage />),
  route('/im/conversationService', () => <ConversationServicePage />),
  route('/im/conversationServiceLeft/private', () => (
    <ConversationServicePrivateChatPage kind={Kind.advisory} />
  )),
  route('/im/conversationServiceOne/private', () => (
    <ConversationServicePrivateChatPage kind={Kind.message} />
  )),
  route('/im/conversationServiceRight/private', () => (
    <ConversationServicePrivateChatPage kind={Kind.service} />
  )),
];
