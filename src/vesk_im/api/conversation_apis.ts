import { HttpMethod } from '@/wexa_http/options';

import { ConversationResEntity, ConversationServiceResEntity } from '../entity/chat/chat_group_entities';
import { UserSigResEntity } from '../entity/user_sig_res_entity';
import { BaseApi } from './base_api';

/** A new right to enter the message service, for the user with the `userId` of that service. */
export class GetUserSigApi extends BaseApi<UserSigResEntity, { userId: string }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'tencent/getUserSig';
  }
  override onExtractResult(data: unknown) {
    return UserSigResEntity.fromJson(data);
  }
}

/** The customer's groups, of one `businessType` or of all. */
export class GetConversationListApi extends BaseApi<ConversationResEntity, { businessType?: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'chatgroup/v2/list';
  }
  override onExtractResult(data: unknown) {
    return ConversationResEntity.fromJson(data);
  }
}

/** The staff's services, by `imGroupIdList` or by `keyWord`. */
export class GetServiceConversationListApi extends BaseApi<
  ConversationServiceResEntity[],
  { imGroupIdList: (string | null)[] | null; keyWord: string | null }
> {
  override apiMethod() {
    return 'designer/chatGroup/list';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? ConversationServiceResEntity.listFrom(data) : [];
  }
}

/** Lets the user write to a person. */
export class CreateChatApi extends BaseApi<unknown, { targetBraskId: string }> {
  override apiMethod() {
    return 'chatSingle/createChat';
  }
}
