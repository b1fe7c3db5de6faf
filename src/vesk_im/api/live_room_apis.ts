import { int } from '@/vesk_base/entity/record';

import { LiveLikeNumResEntity } from '../entity/chat/chat_reply_entities';
import { PublicLiveChatHistoryEntity } from '../entity/live/public_live_entities';
import { BaseApi, GetApi } from './base_api';

/** The latest messages of a room, oldest first. */
export class PublicLiveChatHistoryApi extends GetApi<
  PublicLiveChatHistoryEntity[],
  { imChatGroupId: string }
> {
  override readonly row = PublicLiveChatHistoryEntity;
  override apiMethod() {
    return 'live/chatHistory';
  }
}

/** Adds likes to a live room or a replay, and returns the new total. */
export class LikeNumApi extends BaseApi<
  LiveLikeNumResEntity,
  { roomId: string; likeNum: number } | { likeNum: number; mediaType: '2'; mediaId: number | string }
> {
  override readonly entity = LiveLikeNumResEntity;
  override apiMethod() {
    return 'liveLike/insertAndGetLikeNum';
  }
}

/** The number of products in a room's shop. */
export class GetLiveStoreNumApi extends GetApi<number, { roomId: string }> {
  override readonly pathOnly = ['roomId'];
  override apiMethod({ roomId }: { roomId: string }) {
    return `products/publicRooms/publicRoom/${roomId}/skuCount`;
  }
  override onExtractResult(data: unknown) {
    return int.read(data ?? 0) ?? 0;
  }
}
