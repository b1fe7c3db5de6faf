import { anyText, int } from '@/vesk_base/entity/record';
import { QuestionnaireEntity } from '../entity/chat/chat_reply_entities';
import { BaseApi, GetApi } from './base_api';

export class GetQuestionnaireListApi extends GetApi<
  QuestionnaireEntity[],
  { customerId: number; queryType: 1 }
> {
  override readonly row = QuestionnaireEntity;
  override apiMethod() {
    return 'questionnaire/getList';
  }
}

interface QuestionnaireRecordParams {
  customerId: number;
  /** 1 in a service's group, 2 in the customer service's, 3 between two people. */
  serviceType: number;
  questionnaireId: number;
  /** Needed only in a service's group. */
  serveRecordId?: number | null;
}

/** Sends a questionnaire to a customer, and returns the id of its record. */
export class GetQuestionnaireRecordApi extends BaseApi<number, QuestionnaireRecordParams> {
  override apiMethod() {
    return 'questionnaireRecord/saveRecord';
  }
  override onExtractResult(data: unknown) {
    return int.read(data);
  }
}

/** The URL of a questionnaire, or of a customer's answers to it. */
export class GetQuestionnaireUrlApi extends GetApi<string, { recordId: number; answerId: number | null }> {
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
