import { bool, record } from '@/vesk_base/entity/record';
import { HttpMethod } from '@/wexa_http/options';

import { EstateEntity } from '../../entity/houses/estate_entity';
import { BaseApi, GetApi } from '../base_api';

export class EstateDetailsApi extends GetApi<EstateEntity, { estateId: number }> {
  override readonly entity = EstateEntity;
  override apiMethod({ estateId }: { estateId: number }) {
    return `estate/queryEstateDetail/${estateId}`;
  }
}

/** The user's houses; `isNeedRelative: false` leaves out those of relatives. */
export class MyHouseApi extends GetApi<EstateEntity[], { isNeedRelative?: boolean }> {
  override readonly row = EstateEntity;
  override apiMethod() {
    return 'estate/queryEstates';
  }
}

class EmployeeEntity extends record({ isServe: bool }) {}

/** Whether the platform has staff of a type in a region. */
export class GetEmployeeApi extends GetApi<EmployeeEntity, { type: number; regionId: number | null }> {
  override readonly entity = EmployeeEntity;
  override readonly pathOnly = ['type', 'regionId'];
  override apiMethod({ type, regionId }: { type: number; regionId: number | null }) {
    return `employee/${type}/${regionId}`;
  }
}

/** The facts that both house forms ask for. */
export interface EstateFacts {
  provinceId: number;
  cityId: number;
  /** -2 for the whole city. */
  areaId: number;
  /** The names of the region, joined by "-". */
  area: string;
  housingEstate: string;
  houseStructure: number;
  /** In square metres, as the user has typed it. */
  insideArea: string;
  address: string;
  roomNum: number;
  hallNum: number;
  kitchenNum: number;
  bathroomNum: number;
}

export interface ReformPlan {
  /** The planned date as "yyyy-MM-dd"; empty without a plan. */
  reformTime: string;
  reformPlan: 0 | 1;
}

/** Returns the id of the new house. */
export class AddEstateApi extends BaseApi<number, EstateFacts & ReformPlan> {
  override apiMethod() {
    return 'estate/addEstate';
  }
}

/** Omitted fields keep their values. */
export type EstateChange = Partial<EstateFacts & ReformPlan> & { id: number | string; checkLocked?: boolean };

export class UpdateEstateApi extends BaseApi<unknown, EstateChange> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod() {
    return 'estate/updateEstate';
  }
}
