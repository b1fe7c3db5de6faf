import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { CustomerAddressApi } from '../../api/addresses/delivery_address_apis';
import { MyHouseApi } from '../../api/houses/estate_apis';
import { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { FOR_A_HOUSE, isDelivered } from '../../entity/checkout/product_category';
import { EstateEntity, OWN_HOUSE } from '../../entity/houses/estate_entity';
import { LateAddressChangeEvent } from '../../event/addresses/address_events';
import { CreateOrderEvent, HomeSelectHouseEvent } from '../../event/orders/order_events';
import { RegExpUtils } from '../../utils/regexp_utils';
import type { QuantityModel } from './quantity_stepper';
import type { ShopTogetherArg } from './routes';
import { SaleRule } from './sale_rule';

/** The buyer's choices before paying: quantity, house, delivery address and a remark. */
export class ShopTogetherViewModel extends ViewStateModel implements QuantityModel {
  estateEntity: EstateEntity;
  deliveryAddressEntity = new DeliveryAddressEntity();
  /** The quantity to order. A typed quantity counts once its field has lost focus. */
  num: number;
  quantityText: string;
  remark = '';

  /** True after a failure to load the addresses or the houses: the user may have some, although none is shown. */
  isAddressUnknown = false;
  isHouseUnknown = false;

  private readonly rule: SaleRule;
  private readonly focused = new Set<'quantity' | 'remark'>();
  private hasChosenAddress = false;

  constructor(readonly arg: ShopTogetherArg) {
    super();
    this.rule = new SaleRule(arg);
    this.num = arg.number;
    this.quantityText = String(arg.number);
    this.estateEntity = arg.estateEntity ?? new EstateEntity();
  }

  /** The amount to pay, in fen. */
  get total() {
    return (this.arg.price + this.arg.deposit) * this.num;
  }

  get isEditing() {
    return this.focused.size > 0;
  }

  get isEditingRemark() {
    return this.focused.has('remark');
  }

  /** True if the user cannot change the house here, because its region was checked before the checkout. */
  get isHouseFixed() {
    return this.arg.categoryTypeId === FOR_A_HOUSE && !!this.arg.estateEntity?.isSet;
  }

  get canAdd() {
    return this.rule.canAdd(this.typed);
  }

  get canRemove() {
    return this.rule.canRemove(this.typed);
  }

  private get typed() {
    return Number(this.quantityText);
  }

  async requestApi() {
    this.on(HomeSelectHouseEvent, ({ estate }) => this.chooseHouse(estate));
    this.on(LateAddressChangeEvent, ({ address, isDeleted }) => {
      const { isSet, id } = this.deliveryAddressEntity;
      // A checkout without an address opens the form for a new one, so an address that is saved now is meant for it.
      if (isSet ? address.id === id : !isDeleted)
        this.chooseAddress(isDeleted ? new DeliveryAddressEntity() : address);
    });
    const needsHouse = !this.estateEntity.isSet;
    if (needsHouse) this.setBusy();
    await Promise.all([
      isDelivered(this.arg.categoryTypeId) && this.getCustomerAddress(),
      needsHouse && this.getHomeList(),
    ]);
  }

  /** Loads the houses and selects the user's first own one. If the order already has a house, only updates it. */
  async getHomeList() {
    const { success, result } = await this.ask(new MyHouseApi());
    this.isHouseUnknown = !success;
    const { isSet, id } = this.estateEntity;
    const house = result?.find(it => (isSet ? it.id === id : it.relegationType === OWN_HOUSE));
    if (house) this.estateEntity = house;
    this.setIdle();
  }

  chooseAddress(address: DeliveryAddressEntity) {
    this.hasChosenAddress = true;
    this.isAddressUnknown = false;
    this.deliveryAddressEntity = address;
    this.notifyListeners();
  }

  add() {
    if (this.canAdd) this.changeNum(this.typed + this.rule.step);
  }

  remove() {
    if (this.canRemove) this.changeNum(this.typed - this.rule.step);
  }

  setQuantity(text: string) {
    this.quantityText = text;
    this.notifyListeners();
  }

  switchKeyboard(isShown: boolean) {
    this.noteFocus('quantity', isShown);
    if (isShown) return;
    const { quantity, notice } = this.rule.apply(this.typed);
    if (notice) ToastUtil.show(notice);
    this.changeNum(quantity);
  }

  setRemark(text: string) {
    this.remark = text;
    this.notifyListeners();
  }

  noteFocus(field: 'quantity' | 'remark', hasFocus: boolean) {
    if (hasFocus) this.focused.add(field);
    else this.focused.delete(field);
    this.notifyListeners();
  }

  /** Checks the input, and asks the root page to create the order and start the payment. */
  submit() {
    const { arg, remark, estateEntity: house, deliveryAddressEntity: address } = this;
    const { categoryTypeId, productId, origin } = arg;
    if (![...remark].every(it => RegExpUtils.isShopAddressRegExp(it)))
      return ToastUtil.showNegativeToast('备注输入错误(限中文,英文,数字)');
    if (isDelivered(categoryTypeId) && !address.isSet) return ToastUtil.show('请选择收货地址');
    if (categoryTypeId === FOR_A_HOUSE && !house.isSet) return ToastUtil.show('请绑定房屋');
    VeskApplication.eventBus.fire(
      new CreateOrderEvent({
        categoryTypeId,
        payRecordType: '1',
        payType: '1',
        productId,
        actualIncomeAmount: '',
        estateId: house.isSet ? String(house.id) : '',
        number: String(this.num),
        remarks: remark,
        params: origin,
        customerAddressId: address.id ?? 0,
      }),
    );
  }

  private changeNum(num: number) {
    this.num = num;
    this.setQuantity(String(num));
  }

  private chooseHouse(house: EstateEntity) {
    if (this.isHouseFixed) return;
    this.estateEntity = house;
    this.notifyListeners();
  }

  async getCustomerAddress() {
    const { success, result } = await this.ask(new CustomerAddressApi());
    if (this.hasChosenAddress) return;
    this.isAddressUnknown = !success;
    if (result) this.deliveryAddressEntity = result;
    this.notifyListeners();
  }
}
