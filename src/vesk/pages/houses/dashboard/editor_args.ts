import type { EstateEntity } from '../../../entity/houses/estate_entity';
import { namesOf } from '../../../entity/houses/family_structur_entity';
import { RenovationPlanType, StructureType } from '../editor_types';
import type { FamilyStructureArg, RenovationPlanArg } from '../routes';

export const familyStructureArgOf = ({ id, homeInfoVO: family }: EstateEntity): FamilyStructureArg => ({
  structureType: StructureType.edit,
  id: family?.id ?? 0,
  estateId: id!,
  liveConditions: namesOf(family?.liveConditionsList),
  livePositions: namesOf(family?.livePositionList),
  memberAges: namesOf(family?.memberAgeList),
  standalone: true,
});

export function renovationPlanArgOf(house: EstateEntity): RenovationPlanArg {
  const hasPlan = house.reformPlan === 1;
  return {
    estateId: String(house.id),
    planType: hasPlan ? RenovationPlanType.edit : RenovationPlanType.add,
    reformTime: hasPlan ? house.getReformTime() : '',
  };
}
