import { DesignVideoEntity } from '../../entity/cases/design_video_entity';
import {
  DesignerHomeInfo,
  Evaluations,
  QueryDynamicLog,
  QueryEvaluationGoods,
  ServiceInfo,
} from '../../entity/people/designer_home_entities';
import { GetApi } from '../base_api';

export class DesignerHomeInfoApi extends GetApi<DesignerHomeInfo, { braskId: number }> {
  override readonly entity = DesignerHomeInfo;
  override apiMethod() {
    return 'employeeInfo/queryInfo/v2';
  }
}

/** `relationId` is the seller's id. */
export class DesignerServiceApi extends GetApi<ServiceInfo[], { relationId: number }> {
  override readonly row = ServiceInfo;
  override apiMethod() {
    return 'products/serviceStaffs/skus/page';
  }
}

/** The cases of one author, or all authors' cases of one kind. */
export class ContentNewsApi extends GetApi<
  DesignVideoEntity,
  { braskId: number; sortType: number; page: number; rows: number } | { page: number; parentType: number }
> {
  override readonly entity = DesignVideoEntity;
  override apiMethod() {
    return 'case/v2/list';
  }
}

export class QueryEcaluationListApi extends GetApi<Evaluations[], { braskId: number; noPager: true }> {
  override readonly row = Evaluations;
  override apiMethod() {
    return 'employeeInfo/queryEvaluates';
  }
}

export class QueryDynamicLogApi extends GetApi<QueryDynamicLog, { braskId: number }> {
  override readonly entity = QueryDynamicLog;
  override apiMethod() {
    return 'employeeInfo/queryDynamicLogs';
  }
}

export class QueryEvaluationGoodsApi extends GetApi<QueryEvaluationGoods, { skuId: number }> {
  override readonly pathOnly = ['skuId'];
  override readonly entity = QueryEvaluationGoods;
  override apiMethod({ skuId }: { skuId: number }) {
    return `products/skus/${skuId}/enabled`;
  }
}
