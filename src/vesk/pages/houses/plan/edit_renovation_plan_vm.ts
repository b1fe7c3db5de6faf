import { ask } from '@/vesk_base/api/ask';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { UpdateEstateApi } from '../../../api/houses/estate_apis';
import { MyDate } from '../../../widgets/picker/my_date';

export class EditRenovationPlanVM extends ViewStateModel {
  hasPlan: boolean;
  pickedDate: Date | null = null;

  /** `dateText` is null if the house has no plan, and empty if its plan has no date. */
  constructor(
    private readonly estateId: string,
    public dateText: string | null,
  ) {
    super();
    this.hasPlan = dateText !== null;
  }

  get lacksDate() {
    return this.hasPlan && this.dateText === null;
  }

  setPlan(hasPlan: boolean) {
    this.hasPlan = hasPlan;
    this.notifyListeners();
  }

  setDate(date: Date) {
    this.pickedDate = date;
    this.dateText = MyDate.format(date);
    this.notifyListeners();
  }

  async updateHouseInfo(): Promise<boolean> {
    const { success } = await ask(new UpdateEstateApi(), {
      id: this.estateId,
      reformTime: (this.hasPlan && this.dateText) || '',
      reformPlan: this.hasPlan ? 1 : 0,
      checkLocked: false,
    });
    return success;
  }
}
