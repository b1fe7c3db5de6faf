/*
 * Describes the requests behind the customer service: entering its group, queueing for an agent,
 * taking the next customer and asking prepared questions. A reply is read in one of three ways: an
 * object through `entity`, a list through `row`, and a bare value in `onExtractResult`.
 */
import { int, text } from '@/vesk_base/entity/record';
import {
  CheckCustomerServerResEntity,
  SendSmartAnswerResEntity,
  SmartQuestionResEntity,
} from '../entity/chat/chat_reply_entities';
import { BaseApi, GetApi } from './base_api';

export class CheckCustomerServerApi extends BaseApi<
  CheckCustomerServerResEntity,
  { businessId: number | null }
> {
  override readonly pathOnly = ['businessId'] as const;
  override readonly entity = CheckCustomerServerResEntity;
  /**
   * A businessId of 7 gives server/chatGroup/7/afterEnterButlerGroup.
   */
  override apiMethod({ businessId }: { businessId: number | null }) {
    return `server/chatGroup/${businessId}/afterEnterButlerGroup`;
  }
}

/** Puts the customer into the queue for an agent, and returns the customer's place. */
export class LineUpApi extends BaseApi<number> {
  override apiMethod() {
    return 'customer/advisory/lineUp';
  }
  /**
   * The reply is a bare number with no fields, so it is read directly instead of through an
   * entity.
   */
  override onExtractResult(data: unknown) {
    return int.read(data);
  }
}

export class GetQueueSizeApi extends GetApi<number> {
  override apiMethod() {
    return 'customer/advisory/queue/size';
  }
  override onExtractResult(data: unknown) {
    return int.read(data);
  }
}

/** Assigns the next customer to an agent, and returns the id of their group. */
export class CustomerAcceptApi extends BaseApi<string> {
  override apiMethod() {
    return 'customer/advisory/accept';
  }
  /**
   * Unlike the queue's numbers, a group's id is a string, so `text` reads it.
   */
  override onExtractResult(data: unknown) {
    return text.read(data);
  }
}

export class GetSmartQuestionsApi extends GetApi<SmartQuestionResEntity[]> {
  override readonly row = SmartQuestionResEntity;
  override apiMethod() {
    return 'smartQuestionAndAnswer/listQuestion';
  }
}

export class SendSmartAnswerApi extends BaseApi<
  SendSmartAnswerResEntity,
  { id: number; chatGroupId: number | null }
> {
  override readonly entity = SendSmartAnswerResEntity;
  override apiMethod() {
    return 'smartQuestionAndAnswer/getImSmartAnswer';
  }
}
