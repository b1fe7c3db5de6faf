import { HttpMethod } from '@/wexa_http/options';

import {
  DesignAndCaseData,
  SpecialDetailEntity,
  SpecialStoreData,
} from '../../entity/topics/design_entities';
import { BaseApi } from '../base_api';

interface Paging {
  page: number;
  rows: number;
}

abstract class DesignListApi<P> extends BaseApi<DesignAndCaseData, P & Paging> {
  override readonly httpMethod = HttpMethod.get;
  override onExtractResult(data: unknown) {
    return DesignAndCaseData.fromJson(data);
  }
}

/** The topics of a channel. */
export class DesignTopicListApi extends DesignListApi<{ type: number }> {
  override apiMethod() {
    return 'design-topic';
  }
}

/** The cases of a channel. */
export class DesignTopicCaseListApi extends DesignListApi<{ type: number }> {
  override apiMethod() {
    return 'design-topic-case/list';
  }
}

/** The cases of one topic. */
export class DesignTopicCaseListIDApi extends DesignListApi<{ designTopicId: number }> {
  override apiMethod() {
    return 'design-topic-case/list/id';
  }
}

export class SpecialDetailApi extends BaseApi<SpecialDetailEntity, { id: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ id }: { id: number }) {
    return `design-topic/${id}`;
  }
  override onExtractResult(data: unknown) {
    return SpecialDetailEntity.fromJson(data);
  }
}

/** The goods of one topic. */
export class SpecialStoreListApi extends BaseApi<SpecialStoreData, { designTopicId: number } & Paging> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'design-topic/skus';
  }
  override onExtractResult(data: unknown) {
    return SpecialStoreData.fromJson(data);
  }
}
