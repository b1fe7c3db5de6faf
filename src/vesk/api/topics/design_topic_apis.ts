import {
  DesignAndCaseData,
  SpecialDetailEntity,
  SpecialStoreData,
} from '../../entity/topics/design_entities';
import { GetApi } from '../base_api';

interface Paging {
  page: number;
  rows: number;
}

abstract class DesignListApi<P> extends GetApi<DesignAndCaseData, P & Paging> {
  override readonly entity = DesignAndCaseData;
}

/** The topics of a channel, such as 大师设计, whose `type` is 1. */
export class DesignTopicListApi extends DesignListApi<{ type: number }> {
  override apiMethod() {
    return 'design-topic';
  }
}

/** The cases of a channel; `type` as in `DesignTopicListApi`. */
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

export class SpecialDetailApi extends GetApi<SpecialDetailEntity, { id: number }> {
  override readonly entity = SpecialDetailEntity;
  override apiMethod({ id }: { id: number }) {
    return `design-topic/${id}`;
  }
}

/** The goods of one topic. */
export class SpecialStoreListApi extends GetApi<SpecialStoreData, { designTopicId: number } & Paging> {
  override readonly entity = SpecialStoreData;
  override apiMethod() {
    return 'design-topic/skus';
  }
}
