import { HttpMethod } from '@/wexa_http/options';

import { ServiceNewResultEntity, ServiceResEntity } from '../../entity/services/service_res_entity';
import { BaseApi } from '../base_api';

export enum SuperType {
  design = 1,
  construction = 2,
  material = 3,
}

/** The services of one category that were bought for a house. */
export class QueryServicesApi extends BaseApi<
  ServiceResEntity[],
  { estateId: number; superType: SuperType }
> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'home/queryServeRecords';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? ServiceResEntity.listFrom(data) : [];
  }
}

/** One page of all the user's services. */
export class MyServiceListApi extends BaseApi<ServiceNewResultEntity, { page: number; rows: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'home/queryServeRecordsNew';
  }
  override onExtractResult(data: unknown) {
    return ServiceNewResultEntity.fromJson(data);
  }
}
