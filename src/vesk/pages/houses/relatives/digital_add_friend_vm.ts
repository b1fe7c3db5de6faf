import { LogUtil } from '@/platform/log_util';
import { ask } from '@/vesk_base/api/ask';
import { OnePress } from '@/vesk_base/utils/one_press';
import { PHONE_LENGTH } from '@/vesk_base/utils/text_formatters';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import {
  CustomerCheckPhoneApi,
  DigitalFriendAddApi,
  DigitalFriendRelationTypeApi,
} from '../../../api/houses/relative_apis';
import { Global } from '../../../config/global';
import type { FriendRelationTypeEntity } from '../../../entity/houses/relative_entities';
import { QueryEstateDetailEvent } from '../../../event/houses/estate_events';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';

export class DigitalAddFriendVM extends ViewStateModel {
  phone = '';
  relationTypes: FriendRelationTypeEntity[] = [];
  relation: FriendRelationTypeEntity | null = null;
  isRelationListOpen = false;

  /** The last checked number, if it has no account. */
  private unknownPhone: string | null = null;
  /** The number that is being checked, or that is known to have an account. It is not checked again. */
  private checkedPhone: string | null = null;
  private readonly adding = new OnePress({ shutAfterSuccess: true });

  constructor(private readonly estateId: number) {
    super();
  }

  /** True shows a hint that the relative has to sign up. It stays while the user corrects the number. */
  get showRegTip() {
    return this.unknownPhone !== null;
  }

  get canAdd() {
    return this.phone.length === PHONE_LENGTH && !this.showRegTip && this.relation !== null;
  }

  async relationTypeRequest() {
    const { result } = await this.ask(new DigitalFriendRelationTypeApi());
    if (result) this.relationTypes = result;
    this.notifyListeners();
  }

  async toggleRelationList() {
    this.isRelationListOpen = !this.isRelationListOpen;
    this.notifyListeners();
    if (this.isRelationListOpen && !this.relationTypes.length) await this.relationTypeRequest();
  }

  chooseRelation(relation: FriendRelationTypeEntity) {
    this.relation = relation;
    this.isRelationListOpen = false;
    this.notifyListeners();
  }

  setPhone(text: string) {
    if (text !== this.phone) this.checkedPhone = null;
    this.phone = text;
    this.notifyListeners();
    return this.checkPhone();
  }

  async checkPhone() {
    const { phone } = this;
    if (phone.length !== PHONE_LENGTH || phone === this.checkedPhone) return;
    this.checkedPhone = phone;
    const { success, result } = await this.ask(new CustomerCheckPhoneApi(), { phone });
    if (phone !== this.phone) return;
    if (success) LogUtil.v(result?.phone ? '注册过手机号' : '没注册过手机号');
    if (success) this.unknownPhone = result?.phone ? null : phone;
    // A failed check says nothing about a corrected number, so the hint for the old one has to go.
    else if (phone !== this.unknownPhone) this.unknownPhone = null;
    // Allows another check: the relative may sign up now, as the hint suggests.
    if (!result?.phone) this.checkedPhone = null;
    this.notifyListeners();
  }

  /** Adds the relative. Resolves to whether this call has done so. Continues after the page has closed. */
  async relationAddRequest(): Promise<boolean> {
    if (!this.canAdd) return false;
    const relative = {
      phone: this.phone,
      customerId: Global.getUserId(),
      estateId: this.estateId,
      relationType: this.relation!.type,
    };
    const isAdded = await this.adding.run(async () => {
      const { success, isRefused } = await ask(new DigitalFriendAddApi(), relative);
      // Also after a refusal: an earlier request, whose reply got lost, may have added the relative.
      if (success || isRefused) {
        VeskApplication.eventBus.fire(new RefreshMinePageEvent());
        VeskApplication.eventBus.fire(new QueryEstateDetailEvent());
      }
      return success;
    });
    if (isAdded) ToastUtil.showPositiveToast('添加成功');
    return !!isAdded;
  }
}
