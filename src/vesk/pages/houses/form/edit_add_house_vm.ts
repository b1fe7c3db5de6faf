import type { Result } from '../../../entity/houses/region';
import { FROM_MINE } from './house_analytics';
import { HouseFormVM } from './house_form_vm';

/** The house form of the digital home. Existing houses have a separate editor for the renovation plan. */
export class EditAddHouseVM extends HouseFormVM {
  override get asksForPlan() {
    return !this.house;
  }

  override setRegion(picked: Result) {
    this.isEdited = true;
    super.setRegion(picked);
  }

  override setPlan(hasPlan: boolean) {
    this.isEdited ||= hasPlan;
    super.setPlan(hasPlan);
  }

  protected override get createdFrom() {
    return FROM_MINE;
  }

  protected override changeOf(id: number) {
    return { id, ...this.facts, ...(this.asksForPlan && this.plan), ...this.rooms, checkLocked: false };
  }
}
