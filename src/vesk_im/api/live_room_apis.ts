import { int } from '@/vesk_base/entity/record';
import { HttpMethod } from '@/wexa_http/options';

import { LiveLikeNumResEntity } from '../entity/chat/chat_reply_entities';
import { PublicLiveChatHistoryEntity } from '../entity/live/public_live_entities';
import { BaseApi } from './base_api';

/** What was last said in a room, oldest first. */
export class PublicLiveChatHistoryApi extends BaseApi<
  PublicLiveChatHistoryEntity[],
  { imChatGroupId: string }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'live/chatHistory';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? PublicLiveChatHistoryEntity.listFrom(data) : [];
  }
}

/** Adds likes to a live room or a replay, and answers how many it has. */
export class LikeNumApi extends BaseApi<
  LiveLikeNumResEntity,
  { roomId: string; likeNum: number } | { likeNum: number; mediaType: '2'; mediaId: number | string }
> {
  override readonly httpMethod = HttpMethod.post;
  override apiMethod() {
    return 'liveLike/insertAndGetLikeNum';
  }
  override onExtractResult(data: unknown) {
    return LiveLikeNumResEntity.fromJson(data);
  }
}

/** How many products a room's shop has. */
export class GetLiveStoreNumApi extends BaseApi<number, { roomId: string }> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['roomId'];
  override apiMethod({ roomId }: { roomId: string }) {
    return `products/publicRooms/publicRoom/${roomId}/skuCount`;
  }
  override onExtractResult(data: unknown) {
    return int.read(data ?? 0) ?? 0;
  }
}
