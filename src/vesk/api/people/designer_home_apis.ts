import { HttpMethod } from '@/wexa_http/options';

import { DesignVideoEntity } from '../../entity/cases/design_video_entity';
import {
  DesignerHomeInfo,
  Evaluations,
  QueryDynamicLog,
  QueryEvaluationGoods,
  ServiceInfo,
} from '../../entity/people/designer_home_entities';
import { BaseApi } from '../base_api';

export class DesignerHomeInfoApi extends BaseApi<DesignerHomeInfo, { braskId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'employeeInfo/queryInfo/v2';
  }
  override onExtractResult(data: unknown) {
    return DesignerHomeInfo.fromJson(data);
  }
}

/** `relationId` is the seller. */
export class DesignerServiceApi extends BaseApi<ServiceInfo[], { relationId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'products/serviceStaffs/skus/page';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? ServiceInfo.listFrom(data) : [];
  }
}

/** The cases of one author, or everybody's of one kind. */
export class ContentNewsApi extends BaseApi<
  DesignVideoEntity,
  { braskId: number; sortType: number; page: number; rows: number } | { page: number; parentType: number }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'case/v2/list';
  }
  override onExtractResult(data: unknown) {
    return DesignVideoEntity.fromJson(data);
  }
}

export class QueryEcaluationListApi extends BaseApi<Evaluations[], { braskId: number; noPager: true }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'employeeInfo/queryEvaluates';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? Evaluations.listFrom(data) : [];
  }
}

export class QueryDynamicLogApi extends BaseApi<QueryDynamicLog, { braskId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'employeeInfo/queryDynamicLogs';
  }
  override onExtractResult(data: unknown) {
    return QueryDynamicLog.fromJson(data);
  }
}

export class QueryEvaluationGoodsApi extends BaseApi<QueryEvaluationGoods, { skuId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override readonly pathOnly = ['skuId'];
  override apiMethod({ skuId }: { skuId: number }) {
    return `products/skus/${skuId}/enabled`;
  }
  override onExtractResult(data: unknown) {
    return QueryEvaluationGoods.fromJson(data);
  }
}
