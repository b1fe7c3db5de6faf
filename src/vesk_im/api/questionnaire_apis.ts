import { anyText, int } from '@/vesk_base/entity/record';
import { HttpMethod } from '@/wexa_http/options';

import { QuestionnaireEntity } from '../entity/chat/chat_reply_entities';
import { BaseApi } from './base_api';

export class GetQuestionnaireListApi extends BaseApi<
  QuestionnaireEntity[],
  { customerId: number; queryType: 1 }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'questionnaire/getList';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? QuestionnaireEntity.listFrom(data) : [];
  }
}

interface QuestionnaireRecordParams {
  customerId: number;
  /** 1 in a service's group, 2 in the customer service's, 3 between two people. */
  serviceType: number;
  questionnaireId: number;
  /** Only in a service's group. */
  serveRecordId?: number | null;
}

/** Has a questionnaire sent to a customer, and answers the id of its record. */
export class GetQuestionnaireRecordApi extends BaseApi<number, QuestionnaireRecordParams> {
  override apiMethod() {
    return 'questionnaireRecord/saveRecord';
  }
  override onExtractResult(data: unknown) {
    return int.read(data);
  }
}

/** The page of a questionnaire, or of an answer to it. */
export class GetQuestionnaireUrlApi extends BaseApi<string, { recordId: number; answerId: number | null }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'questionnaireRecord/url';
  }
  override onExtractResult(data: unknown) {
    return anyText.read(data);
  }
}

export class QuestionnaireResultApi extends BaseApi<unknown, { id: number; answerId: number }> {
  override apiMethod() {
    return 'questionnaireRecord/updateNew';
  }
}
