import { notBuilt } from '@/vesk_base/router/not_built';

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

export const conversationRoutes = [
  notBuilt('/im/conversation', '消息'),
  notBuilt('/im/conversation/private', '私聊'),
  notBuilt('/im/conversationSearch', '搜索'),
  notBuilt('/im/conversationService', '消息'),
  notBuilt('/im/conversationServiceLeft/private', '私聊'),
  notBuilt('/im/conversationServiceOne/private', '私聊'),
  notBuilt('/im/conversationServiceRight/private', '私聊'),
];
