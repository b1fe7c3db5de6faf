import { ask } from '@/vesk_base/api/ask';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import {
  type AddressForm,
  DeleteAddressApi,
  SaveDeliveryApi,
  UpdateAddressApi,
} from '../../api/addresses/delivery_address_apis';
import { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { Result } from '../../entity/houses/region';
import { RegExpUtils } from '../../utils/regexp_utils';
import type { AddOrEditDeliveryAddressArgs } from './routes';

interface TagEntity {
  tag: number;
  tagName: string | null;
}

export const TAGS: readonly TagEntity[] = [
  { tag: 1, tagName: '家' },
  { tag: 2, tagName: '公司' },
  { tag: 3, tagName: '学校' },
];

type Texts = Record<'receiver' | 'phone' | 'address', string>;

const idText = (id: number | null) => (id === null ? null : String(id));
const idOf = (text: string | null) => (text === null ? null : Number(text));

/** The district to save: empty if the user has picked "全部" (all), which stands for the whole city. */
const districtOf = ({ areaName }: Result) => (areaName === '全部' ? '' : areaName);

/** The form for a delivery address. */
export class AddOrEditDeliveryAddressVM extends ViewStateModel {
  /** The address that is edited; null for a new one. */
  readonly entity: DeliveryAddressEntity | null = null;
  /** True if the form was opened from the checkout, which then uses the new address at once. */
  readonly isForOrder: boolean;
  readonly texts: Texts = { receiver: '', phone: '', address: '' };
  region: Result | null = null;
  selectedTag: TagEntity | null = null;
  defaulted = true;

  private readonly sending = new OnePress({ shutAfterSuccess: true });

  constructor(args: AddOrEditDeliveryAddressArgs | null) {
    super();
    const { entity, fromOrder = false, returnToOrder = false } = args ?? {};
    this.isForOrder = fromOrder || returnToOrder;
    if (!entity || entity.receiver === null) return;

    const { receiver, phone, address, provinceName, cityName, areaName, tag, tagName } = entity;
    this.entity = entity;
    this.texts = { receiver, phone: phone ?? '', address: address ?? '' };
    this.region = Object.assign(new Result(), {
      ...{ provinceName, cityName, areaName },
      provinceId: idText(entity.provinceId),
      cityId: idText(entity.cityId),
      areaId: idText(entity.areaId),
    });
    this.selectedTag = tag ? { tag, tagName } : null;
    this.defaulted = entity.defaulted ?? false;
  }

  /** True while the address is being saved or deleted, and after that has succeeded. */
  get isSent() {
    return this.sending.isTaken();
  }

  get regionText() {
    const { region } = this;
    return region ? [region.provinceName, region.cityName, districtOf(region)].join('') : '';
  }

  /** Whether leaving a new address would lose any input. */
  get isTouched() {
    return Object.values(this.texts).some(Boolean) || !!this.region || !!this.selectedTag || !this.defaulted;
  }

  setText(field: keyof Texts, text: string) {
    this.texts[field] = text;
    this.notifyListeners();
  }

  setRegion(region: Result) {
    this.region = region;
    this.notifyListeners();
  }

  isSelected({ tagName }: TagEntity) {
    return tagName === this.selectedTag?.tagName;
  }

  toggleTag(tag: TagEntity) {
    this.selectedTag = this.isSelected(tag) ? null : tag;
    this.notifyListeners();
  }

  switchDefault() {
    this.defaulted = !this.defaulted;
    this.notifyListeners();
  }

  /** Saves the address and returns it; null if the input is incomplete or the request has failed. */
  saveAddress() {
    return this.sending.run(() => this.save());
  }

  /** Deletes the address. Returns whether that has succeeded. */
  async deleteAddress(): Promise<boolean> {
    return (await this.sending.run(() => this.remove())) ?? false;
  }

  private async save(): Promise<DeliveryAddressEntity | null> {
    const objection = this.objection;
    if (objection) {
      ToastUtil.show(objection);
      return null;
    }
    const { receiver, phone, address } = this.texts;
    const { areaId, cityId, provinceId } = this.region!;
    const tag = this.selectedTag?.tag ?? 0;
    const form = { address, areaId, cityId, provinceId, phone, receiver, tag, defaulted: this.defaulted };
    return this.entity ? this.update(this.entity, form) : this.create(form);
  }

  private async remove() {
    if (!this.entity) return false;
    const { success } = await ask(new DeleteAddressApi(), { id: this.entity.id });
    if (success) ToastUtil.showPositiveToast('删除成功');
    return success;
  }

  private get objection() {
    const { receiver, phone, address } = this.texts;
    if (!receiver.trim()) return '请输入收货人姓名';
    if (!phone) return '请输入手机号码';
    if (!RegExpUtils.isValidPhone(phone)) return '手机号格式不对，请重新输入手机号码';
    if (!this.region) return '请选择所在地区';
    return address.trim() ? null : '请输入详细地址';
  }

  private async create(form: AddressForm) {
    const { success, result } = await ask(new SaveDeliveryApi(), form);
    if (!success) return null;
    ToastUtil.showPositiveToast('新建收货地址成功');
    return result ?? new DeliveryAddressEntity();
  }

  /** Changes the record itself instead of a copy: the list may pass it to the checkout before the list has reloaded. */
  private async update(entity: DeliveryAddressEntity, form: AddressForm) {
    const region = this.region!;
    const tagName = this.selectedTag?.tagName ?? null;
    if (!(await ask(new UpdateAddressApi(), { ...form, id: entity.id })).success) return null;
    ToastUtil.showPositiveToast('收货地址修改成功');
    return Object.assign(entity, {
      ...form,
      tagName,
      provinceId: idOf(region.provinceId),
      cityId: idOf(region.cityId),
      areaId: idOf(region.areaId),
      provinceName: region.provinceName,
      cityName: region.cityName,
      areaName: districtOf(region),
    });
  }
}
