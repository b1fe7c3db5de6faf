import { notBuilt } from '@/vesk_base/router/not_built';

/** One of the chats that only tell something. */
export interface NoticeChatArg {
  showName: string;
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
  notBuilt('im/chatServeGrabOrder', '抢单通知'),
  notBuilt('im/chatIntentionUser', '意向用户通知'),
  notBuilt('im/chatCommentAndReply', '评论与回复'),
  notBuilt('im/chatLikeAndCollection', '获赞与收藏'),
];
