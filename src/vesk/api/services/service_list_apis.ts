import { ServiceNewResultEntity, ServiceResEntity } from '../../entity/services/service_res_entity';
import { GetApi } from '../base_api';

export enum SuperType {
  design = 1,
  construction = 2,
  material = 3,
}

/** The purchased services of one category for a house. */
export class QueryServicesApi extends GetApi<ServiceResEntity[], { estateId: number; superType: SuperType }> {
  override readonly row = ServiceResEntity;
  override apiMethod() {
    return 'home/queryServeRecords';
  }
}

/** One page of all the user's services. */
export class MyServiceListApi extends GetApi<ServiceNewResultEntity, { page: number; rows: number }> {
  override readonly entity = ServiceNewResultEntity;
  override apiMethod() {
    return 'home/queryServeRecordsNew';
  }
}
