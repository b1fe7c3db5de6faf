import { int, text } from '@/vesk_base/entity/record';
import { HttpMethod } from '@/wexa_http/options';

import {
  CheckCustomerServerResEntity,
  SendSmartAnswerResEntity,
  SmartQuestionResEntity,
} from '../entity/chat/chat_reply_entities';
import { BaseApi } from './base_api';

export class CheckCustomerServerApi extends BaseApi<
  CheckCustomerServerResEntity,
  { businessId: number | null }
> {
  override readonly pathOnly = ['businessId'] as const;
  override apiMethod({ businessId }: { businessId: number | null }) {
    return `server/chatGroup/${businessId}/afterEnterButlerGroup`;
  }
  override onExtractResult(data: unknown) {
    return CheckCustomerServerResEntity.fromJson(data);
  }
}

/** Puts the customer into the queue for an agent, and answers her place. */
export class LineUpApi extends BaseApi<number> {
  override apiMethod() {
    return 'customer/advisory/lineUp';
  }
  override onExtractResult(data: unknown) {
    return int.read(data);
  }
}

export class GetQueueSizeApi extends BaseApi<number> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'customer/advisory/queue/size';
  }
  override onExtractResult(data: unknown) {
    return int.read(data);
  }
}

/** Gives an agent the next customer, and answers the id of their group. */
export class CustomerAcceptApi extends BaseApi<string> {
  override apiMethod() {
    return 'customer/advisory/accept';
  }
  override onExtractResult(data: unknown) {
    return text.read(data);
  }
}

export class GetSmartQuestionsApi extends BaseApi<SmartQuestionResEntity[]> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'smartQuestionAndAnswer/listQuestion';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? SmartQuestionResEntity.listFrom(data) : [];
  }
}

export class SendSmartAnswerApi extends BaseApi<
  SendSmartAnswerResEntity,
  { id: number; chatGroupId: number | null }
> {
  override apiMethod() {
    return 'smartQuestionAndAnswer/getImSmartAnswer';
  }
  override onExtractResult(data: unknown) {
    return SendSmartAnswerResEntity.fromJson(data);
  }
}
