import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { MyHouseApi } from '../../../api/houses/estate_apis';
import { type EstateEntity, OWN_HOUSE } from '../../../entity/houses/estate_entity';

export class SelectHouseViewModel extends ViewStateModel {
  houseList: EstateEntity[] = [];
  /** One object, so that its replies come in the order of the questions. */
  private readonly houseApi = new MyHouseApi();

  constructor(public selectedHouse: EstateEntity | null) {
    super();
  }

  initData() {
    this.setBusy();
    return this.getHomeList();
  }

  /** A failure keeps the houses that show. */
  async getHomeList() {
    const { success, result } = await this.ask(this.houseApi);
    if (!success) return this.endBusyWithError();
    this.houseList = (result ?? []).filter(it => it.relegationType === OWN_HOUSE);
    // The house may have been edited meanwhile.
    this.selectedHouse = this.houseList.find(it => this.isSelected(it)) ?? this.selectedHouse;
    if (this.houseList.length) this.setIdle();
    else this.setEmpty();
  }

  isSelected(house: EstateEntity) {
    return house.id === this.selectedHouse?.id;
  }

  select(house: EstateEntity) {
    this.selectedHouse = house;
    this.notifyListeners();
  }
}
