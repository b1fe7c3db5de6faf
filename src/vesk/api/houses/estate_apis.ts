import { bool, record } from '@/vesk_base/entity/record';
import { HttpMethod } from '@/wexa_http/options';

import { EstateEntity } from '../../entity/houses/estate_entity';
import { BaseApi } from '../base_api';

export class EstateDetailsApi extends BaseApi<EstateEntity, { estateId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ estateId }: { estateId: number }) {
    return `estate/queryEstateDetail/${estateId}`;
  }
  override onExtractResult(data: unknown) {
    return EstateEntity.fromJson(data);
  }
}

/** The user's houses; with `isNeedRelative` false without those of relatives. */
export class MyHouseApi extends BaseApi<EstateEntity[], { isNeedRelative?: boolean }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'estate/queryEstates';
  }
  override onExtractResult(data: unknown) {
    return Array.isArray(data) ? EstateEntity.listFrom(data) : [];
  }
}

export class EmployeeEntity extends record({ isServe: bool }) {}

/** Whether the platform has staff of a type in a region. */
export class GetEmployeeApi extends BaseApi<EmployeeEntity, { type: number; regionId: number | null }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod({ type, regionId }: { type: number; regionId: number | null }) {
    return `employee/${type}/${regionId}`;
  }
  override onExtractResult(data: unknown) {
    return EmployeeEntity.fromJson(data);
  }
}
