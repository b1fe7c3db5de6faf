import { ask } from '@/vesk_base/api/ask';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import {
  DeleteAddressApi,
  DeliveryAddressApi,
  DeliveryAddressWithSelectApi,
  DeliverySetAddressApi,
  SetDefaultAddressApi,
} from '../../api/addresses/delivery_address_apis';
import { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { LateAddressChangeEvent } from '../../event/addresses/address_events';
import type { AddOrEditDeliveryAddressArgs } from './routes';

type Id = number | null;

/** The user's address book. */
export class DeliveryAddressListVM extends ViewStateModel {
  addressList: DeliveryAddressEntity[] = [];
  /** The address in the checkout that opened the list to change it; null when the list only manages addresses. */
  readonly entity: DeliveryAddressEntity | null;

  /** One instance sends its requests one after the other, so the user's last choice wins here and on the server. */
  private readonly setDefaultApi = new SetDefaultAddressApi();
  private readonly deleting = new Set<Id>();
  private readonly deleted = new Set<Id>();
  private hasLoaded = false;
  /** Counts the loads, to drop a stale reply that a newer load has overtaken. */
  private run = 0;

  constructor(args: AddOrEditDeliveryAddressArgs | null) {
    super();
    this.entity = args?.entity ?? null;
  }

  /** The address that the checkout gets if the user leaves without choosing one. */
  get remainingChoice(): DeliveryAddressEntity {
    const { addressList: list, entity } = this;
    if (entity && !this.hasLoaded) return entity;
    return (
      list.find(it => it.id === entity?.id) ??
      list.find(it => it.defaulted) ??
      list[0] ??
      new DeliveryAddressEntity()
    );
  }

  initData() {
    this.on(LateAddressChangeEvent, ({ address, isDeleted }) =>
      isDeleted ? this.remove(address) : this.getAddressList(),
    );
    return this.getAddressList();
  }

  /** Loads the addresses. After a failure the old rows stay: if the user leaves, the checkout gets one of them. */
  async getAddressList() {
    const run = ++this.run;
    this.setBusy();
    const { success, result } = await this.load();
    if (run !== this.run) return;
    if (success) {
      this.hasLoaded = true;
      this.addressList = (result ?? []).filter(it => !this.deleted.has(it.id));
    }
    if (!success) this.setError('');
    else if (this.addressList.length) this.setIdle();
    else this.setEmpty();
  }

  async setDefaultAddress({ id }: DeliveryAddressEntity) {
    if (!(await ask(this.setDefaultApi, { id })).success) return;
    ToastUtil.showPositiveToast('设置成功');
    for (const it of this.addressList) it.defaulted = it.id === id;
    this.notifyListeners();
  }

  async deleteAddress(address: DeliveryAddressEntity) {
    const { id } = address;
    if (this.deleting.has(id) || this.deleted.has(id)) return;
    this.deleting.add(id);
    const { success } = await ask(new DeleteAddressApi(), { id });
    this.deleting.delete(id);
    if (!success) return;
    ToastUtil.showPositiveToast('删除成功');
    this.remove(address);
    // If the user left the list before the reply, the checkout may still show the deleted address.
    VeskApplication.eventBus.fire(new LateAddressChangeEvent(address, true));
  }

  /** Removes the row of an address that no longer exists on the server. */
  remove({ id }: DeliveryAddressEntity) {
    this.deleted.add(id);
    this.addressList = this.addressList.filter(it => it.id !== id);
    if (this.idle && !this.addressList.length) this.setEmpty();
    else this.notifyListeners();
  }

  private async load() {
    const id = this.entity?.id;
    // Loads the list without a preselected address: the checkout has none, or the user has just deleted it.
    if (!id || this.deleted.has(id)) return this.ask(new DeliveryAddressApi());
    const selection = await this.ask(new DeliverySetAddressApi(), { id });
    // Refused: the address was deleted on another phone. Load the list anyway, so that the user can choose another.
    if (selection.isRefused) return this.ask(new DeliveryAddressApi());
    return selection.success ? this.ask(new DeliveryAddressWithSelectApi()) : selection;
  }
}
