import { HttpMethod } from '@/wexa_http/options';

import { FamilyStructurEntity } from '../../entity/houses/family_structur_entity';
import { BaseApi, GetApi } from '../base_api';

/** The options to describe a family. */
export class FamilyStructureApi extends GetApi<FamilyStructurEntity> {
  override readonly entity = FamilyStructurEntity;
  override apiMethod() {
    return 'estate/queryHomeInfo';
  }
}

interface ChosenOption {
  type: number | null;
  name: string;
  checked: boolean;
}

interface FamilyStructureChange {
  /** Omitted for a new house. */
  id?: number;
  customerId: number | null;
  estateId: number;
  liveConditions: ChosenOption[];
  memberAge: ChosenOption[];
  livePosition: ChosenOption[];
}

export class CreateEditFamilyStructureApi extends BaseApi<unknown, FamilyStructureChange> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod() {
    return 'estate/updateHomeInfo';
  }
}
