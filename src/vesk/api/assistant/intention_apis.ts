import { CreateIntentionEntity, MatchedWorkerOrderEntity } from '../../entity/assistant/intention_entities';
import { BaseApi, GetApi } from '../base_api';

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
  override readonly entity = CreateIntentionEntity;
  override apiMethod() {
    return 'intention-sheets';
  }
}

/** The `prePageLastRecordId` of the first page. */
export const FIRST_PAGE = -1;

interface MatchParams {
  intentionSheetId: number;
  /** The id of the last worker that is loaded already. */
  prePageLastRecordId: number;
}

export class MatchWorkerApi extends GetApi<MatchedWorkerOrderEntity, MatchParams> {
  override readonly entity = MatchedWorkerOrderEntity;
  override apiMethod({ intentionSheetId, prePageLastRecordId }: MatchParams) {
    return `intention-sheets/matched-workers?intentionSheetId=${intentionSheetId}&prePageLastRecordId=${prePageLastRecordId}`;
  }
}
