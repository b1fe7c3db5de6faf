import { notBuilt } from '@/vesk_base/router/not_built';
import { route } from '@/vesk_base/router/vesk_router';

import { ChatCommentAndReplyPage } from './comments/chat_comment_and_reply_page';
import { ServeGrabOrderPage } from './grab/serve_grab_order_page';
import { ChatLikeAndCollectionPage } from './likes/chat_like_and_collection_page';

/** One of the chats that only tell something. */
export interface NoticeChatArg {
  showName: string;
  /** The account that tells it, at the message service. */
  conversationId: string;
}

export type ChatSystemArg = NoticeChatArg;

export type GrabOrderArg = NoticeChatArg;

export type ChatIntentionUserArg = NoticeChatArg;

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

export const noticesRoutes = [
  notBuilt('/im/chatSystem', '系统消息'),
  notBuilt('im/chatIntentionUser', '意向用户通知'),
  route('im/chatServeGrabOrder', arg => <ServeGrabOrderPage arg={arg} />, {
    example: () => ({ showName: '抢单通知', conversationId: 'serveGrabOrder' }),
  }),
  route('im/chatCommentAndReply', arg => <ChatCommentAndReplyPage arg={arg} />, {
    example: () => ({ showName: '评论与回复', conversationId: 'commentAndReply' }),
  }),
  route('im/chatLikeAndCollection', arg => <ChatLikeAndCollectionPage arg={arg} />, {
    example: () => ({ showName: '获赞与收藏', conversationId: 'collectionAndLike' }),
  }),
];
