import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { GetEmployeeApi, MyHouseApi } from '../../api/houses/estate_apis';
import { EstateEntity, OWN_HOUSE, WHOLE_CITY } from '../../entity/houses/estate_entity';
import { HomeSelectHouseEvent } from '../../event/orders/order_events';

/** The staff that a house is served by. */
const STAFF_TYPE = 2;

/** The house that something is bought for, and whether the platform serves it. */
export class ShoppingTogetherDialogViewModel extends ViewStateModel {
  estateEntity = new EstateEntity();
  /** Null while nobody knows. */
  inService: boolean | null = null;
  hasFailed = false;

  /** Only a house with floors to work on goes on. */
  get isComplete() {
    return this.inService === true && (this.estateEntity.insideArea ?? 0) >= 1;
  }

  /** Answers whether the purchase goes on. Houses that others have entered may lack an area, and then she reads so. */
  confirm(): boolean {
    if (this.inService && !this.isComplete) ToastUtil.showNegativeToast('房屋面积不能小于1');
    return this.isComplete;
  }

  initData() {
    this.on(HomeSelectHouseEvent, ({ estate }) => this.choose(estate));
    return this.getHomeList();
  }

  /** Checks the chosen house as it is now; without one, the user's first own house. */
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
    this.notifyListeners();
    const { areaId, cityId } = estate;
    const regionId = areaId === WHOLE_CITY ? cityId : areaId;
    const { success, result } = await this.ask(new GetEmployeeApi(), { type: STAFF_TYPE, regionId });
    // Another house has been chosen meanwhile.
    if (this.disposed || estate !== this.estateEntity) return;
    if (success) this.inService = result?.isServe ?? false;
    this.setIdle();
  }
}
