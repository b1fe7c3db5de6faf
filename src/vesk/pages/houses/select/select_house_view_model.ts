import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { MyHouseApi } from '../../../api/houses/estate_apis';
import { type EstateEntity, OWN_HOUSE } from '../../../entity/houses/estate_entity';

export class SelectHouseViewModel extends ViewStateModel {
  houseList: EstateEntity[] = [];
  /** Calls of one `Api` object run one after another, so an older reply cannot overwrite a newer one. */
  private readonly houseApi = new MyHouseApi();

  constructor(public selectedHouse: EstateEntity | null) {
    super();
  }

  initData() {
    this.setBusy();
    return this.getHomeList();
  }

  /** Loads the user's own houses. After an error, the old list stays. */
  async getHomeList() {
    const { success, result } = await this.ask(this.houseApi);
    if (!success) return this.endBusyWithError();
    this.houseList = (result ?? []).filter(it => it.relegationType === OWN_HOUSE);
    // Replaces the record by the new one: the house may have been edited.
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
