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

class EmployeeEntity extends record({ isServe: bool }) {}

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

/** What both house forms say about a house. */
export interface EstateFacts {
  provinceId: number;
  cityId: number;
  /** -2 for the whole city. */
  areaId: number;
  /** The names of the region, joined by "-". */
  area: string;
  housingEstate: string;
  houseStructure: number;
  /** As it was typed. */
  insideArea: string;
  address: string;
  roomNum: number;
  hallNum: number;
  kitchenNum: number;
  bathroomNum: number;
}

export interface ReformPlan {
  /** "yyyy-MM-dd"; empty without a plan. */
  reformTime: string;
  reformPlan: 0 | 1;
}

/** Answers the id of the new house. */
export class AddEstateApi extends BaseApi<number, EstateFacts & ReformPlan> {
  override apiMethod() {
    return 'estate/addEstate';
  }
}

/** What is left out stays as it is. */
export type EstateChange = Partial<EstateFacts & ReformPlan> & { id: number | string; checkLocked?: boolean };

export class UpdateEstateApi extends BaseApi<unknown, EstateChange> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod() {
    return 'estate/updateEstate';
  }
}
