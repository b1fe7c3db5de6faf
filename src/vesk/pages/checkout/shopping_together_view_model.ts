import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { GetEmployeeApi, MyHouseApi } from '../../api/houses/estate_apis';
import { EstateEntity, OWN_HOUSE, WHOLE_CITY } from '../../entity/houses/estate_entity';
import { HomeSelectHouseEvent } from '../../event/orders/order_events';

/** The server knows a region as served if it has staff of this type. */
const STAFF_TYPE = 2;

/** The house that the user buys something for, and whether the platform serves its region. */
export class ShoppingTogetherDialogViewModel extends ViewStateModel {
  estateEntity = new EstateEntity();
  /** Whether the platform serves the region of the house; null until the server has replied. */
  inService: boolean | null = null;
  /** True if the houses or the check of the region have failed to load. */
  hasFailed = false;

  /** True if the platform serves the region and the house has a floor area, which the purchase needs too. */
  get isComplete() {
    return this.inService === true && (this.estateEntity.insideArea ?? 0) >= 1;
  }

  /** Returns `isComplete`. If only the floor area is missing, as it may be for a relative's house, tells the user. */
  confirm(): boolean {
    if (this.inService && !this.isComplete) ToastUtil.showNegativeToast('房屋面积不能小于1');
    return this.isComplete;
  }

  initData() {
    this.on(HomeSelectHouseEvent, ({ estate }) => this.choose(estate));
    return this.getHomeList();
  }

  /** Reloads and checks the chosen house, or the user's first own house if none is chosen. */
  async getHomeList() {
    this.inService = null;
    this.setBusy();
    const { success, result } = await this.ask(new MyHouseApi());
    if (this.disposed) return;
    this.hasFailed = !success;
    const own = result?.filter(it => it.relegationType === OWN_HOUSE) ?? [];
    const house = own.find(it => it.id === this.estateEntity.id) ?? own[0];
    if (house) await this.choose(house);
    else this.setIdle();
  }

  async choose(estate: EstateEntity) {
    this.estateEntity = estate;
    this.inService = null;
    this.hasFailed = false;
    this.notifyListeners();
    const { areaId, cityId } = estate;
    const regionId = areaId === WHOLE_CITY ? cityId : areaId;
    const { success, result } = await this.ask(new GetEmployeeApi(), { type: STAFF_TYPE, regionId });
    // Stale: another house has been chosen meanwhile.
    if (this.disposed || estate !== this.estateEntity) return;
    this.hasFailed = !success;
    if (success) this.inService = result?.isServe ?? false;
    this.setIdle();
  }
}
