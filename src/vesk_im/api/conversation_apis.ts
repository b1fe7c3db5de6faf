import { ConversationResEntity, ConversationServiceResEntity } from '../entity/chat/chat_group_entities';
import { UserSigResEntity } from '../entity/user_sig_res_entity';
import { BaseApi, GetApi } from './base_api';

/** Renews the signature with which `userId` logs in to the message service. */
export class GetUserSigApi extends GetApi<UserSigResEntity, { userId: string }> {
  override readonly entity = UserSigResEntity;
  override apiMethod() {
    return 'tencent/getUserSig';
  }
}

/** The customer's groups, of one `businessType` or of all. */
export class GetConversationListApi extends GetApi<ConversationResEntity, { businessType?: number }> {
  override readonly entity = ConversationResEntity;
  override apiMethod() {
    return 'chatgroup/v2/list';
  }
}

/** The staff's services, by `imGroupIdList` or by `keyWord`. */
export class GetServiceConversationListApi extends BaseApi<
  ConversationServiceResEntity[],
  { imGroupIdList: (string | null)[] | null; keyWord: string | null }
> {
  override readonly row = ConversationServiceResEntity;
  override apiMethod() {
    return 'designer/chatGroup/list';
  }
}

/** Creates a private chat between the user and another person. Without it, the user may not write to that person. */
export class CreateChatApi extends BaseApi<unknown, { targetBraskId: string }> {
  override apiMethod() {
    return 'chatSingle/createChat';
  }
}
