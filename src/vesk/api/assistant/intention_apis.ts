import { HttpMethod } from '@/wexa_http/options';

import { CreateIntentionEntity, MatchedWorkerOrderEntity } from '../../entity/assistant/intention_entities';
import { BaseApi } from '../base_api';

export interface IntentionParams {
  houseId: number | null;
  type: 1;
  /** Ids of construction items of the worker type. */
  constructionContent: number[];
  workerType: number | null;
  remarkImages?: string[];
  remarks?: string;
  /** Local midnight, in milliseconds since the epoch. */
  projectStartTime?: number;
}

export class CreateIntentionApi extends BaseApi<CreateIntentionEntity, IntentionParams> {
  override apiMethod() {
    return 'intention-sheets';
  }
  override onExtractResult(data: unknown) {
    return CreateIntentionEntity.fromJson(data);
  }
}

/** The `prePageLastRecordId` that asks for the first page. */
export const FIRST_PAGE = -1;

interface MatchParams {
  intentionSheetId: number;
  /** The last worker of the page before. */
  prePageLastRecordId: number;
}

export class MatchWorkerApi extends BaseApi<MatchedWorkerOrderEntity, MatchParams> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ intentionSheetId, prePageLastRecordId }: MatchParams) {
    return `intention-sheets/matched-workers?intentionSheetId=${intentionSheetId}&prePageLastRecordId=${prePageLastRecordId}`;
  }
  override onExtractResult(data: unknown) {
    return MatchedWorkerOrderEntity.fromJson(data);
  }
}
