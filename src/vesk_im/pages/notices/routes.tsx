import { route } from '@/vesk_base/router/vesk_router';

import { untilSignedIn } from '../../utils/im/until_signed_in';
import { ChatCommentAndReplyPage } from './comments/chat_comment_and_reply_page';
import { ServeGrabOrderPage } from './grab/serve_grab_order_page';
import { ChatLikeAndCollectionPage } from './likes/chat_like_and_collection_page';
import { ChatIntentionUserPage, ChatSystemPage } from './system/chat_system_page';

/** For the pages that show notices of the platform, which the user cannot answer in a chat. */
export interface NoticeChatArg {
  showName: string;
  /** The account at the message service that sends the notices. */
  conversationId: string;
}

export type ChatSystemArg = NoticeChatArg;

export type GrabOrderArg = NoticeChatArg;

type ChatIntentionUserArg = NoticeChatArg;

export type ChatCommentAndReplyArg = NoticeChatArg;

export type ChatLikeAndCollectionArg = NoticeChatArg;

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/im/chatSystem': { arg: ChatSystemArg };
    'im/chatServeGrabOrder': { arg: GrabOrderArg };
    'im/chatIntentionUser': { arg: ChatIntentionUserArg };
    'im/chatCommentAndReply': { arg: ChatCommentAndReplyArg };
    'im/chatLikeAndCollection': { arg: ChatLikeAndCollectionArg };
  }
}

const onceSignedIn = (arg: NoticeChatArg) => untilSignedIn().then(() => arg);

export const noticesRoutes = [
  route('/im/chatSystem', arg => <ChatSystemPage arg={arg} />, {
    example: () => onceSignedIn({ showName: '系统消息', conversationId: 'administrator' }),
  }),
  route('im/chatIntentionUser', arg => <ChatIntentionUserPage arg={arg} />, {
    example: () => onceSignedIn({ showName: '意向用户通知', conversationId: 'intentionUser' }),
  }),
  route('im/chatServeGrabOrder', arg => <ServeGrabOrderPage arg={arg} />, {
    example: () => onceSignedIn({ showName: '抢单通知', conversationId: 'serveGrabOrder' }),
  }),
  route('im/chatCommentAndReply', arg => <ChatCommentAndReplyPage arg={arg} />, {
    example: () => onceSignedIn({ showName: '评论与回复', conversationId: 'commentAndReply' }),
  }),
  route('im/chatLikeAndCollection', arg => <ChatLikeAndCollectionPage arg={arg} />, {
    example: () => onceSignedIn({ showName: '获赞与收藏', conversationId: 'collectionAndLike' }),
  }),
];
