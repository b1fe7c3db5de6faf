import type { EstateEntity } from '../../../entity/houses/estate_entity';
import { HouseFormVM } from './house_form_vm';

/** The house form of construction services and checkout. */
export class ContructionHouseVM extends HouseFormVM {
  constructor(house: EstateEntity | null) {
    super(house);
    this.hasPlan = house?.reformPlan === 1;
  }

  override get asksForPlan() {
    return true;
  }

  protected override get createdFrom() {
    return null;
  }

  protected override changeOf(id: number) {
    return { id, ...this.facts, ...this.plan, ...this.rooms };
  }

  protected override wrongCharacters(label: string) {
    return this.house ? super.wrongCharacters(label) : `${label}输入错误!(限中文,英文,数字)`;
  }
}
