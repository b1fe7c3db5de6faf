/*
 * Shows the form of a new or existing address and reports the outcome to the page that opened it.
 * The view model holds the input and sends the requests; saving and deleting both end in `finish`,
 * which returns a result or fires an event. The result is false after a deletion, the address
 * itself when the checkout is to use a new one, and otherwise true.
 */
import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { LateAddressChangeEvent } from '../../event/addresses/address_events';
import { BottomBar } from '../../widgets/bottom_bar';
import { AddOrEditDeliveryAddressVM } from './add_or_edit_delivery_address_vm';
import { AddressForm } from './address_form';
import { confirmDeletion } from './confirm_deletion';
import type { AddOrEditDeliveryAddressArgs } from './routes';

/** Adds, edits or deletes a delivery address. */
export class AddOrEditDeliveryAddressPage extends BaseScaffoldState<{
  arg: AddOrEditDeliveryAddressArgs | null;
}> {
  private readonly model = new AddOrEditDeliveryAddressVM(this.props.arg);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    const { entity } = this.model;
    if (!entity) return <VeskAppBar title="新建收货地址" />;
    return <VeskAppBar title="收货地址" rightText="删除" onRightPressed={() => this.delete(entity)} />;
  }

  /**
   * Guards just a new address with input: an existing one can be left without a question, even if
   * its fields were changed.
   */
  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        builder={m => (
          <>
            {!m.entity && m.isTouched && <BackGuard onWillPop={() => this.mayLeave()} />}
            <AddressForm model={m} />
            <BottomBar>
              <GradientBgButton
                height={w(44)}
                title={m.isForOrder ? '保存并使用' : '保存'}
                onTap={() => this.save()}
              />
            </BottomBar>
          </>
        )}
      />
    );
  }

  private mayLeave() {
    // The address is already being saved or deleted, so do not ask whether to leave without saving.
    if (this.model.isSent) return true;
    // The answer comes later, so the back press is refused at once and a yes closes the page from
    // here.
    void askToConfirm({ title: '信息还未保存，确认要返回吗？', mustAnswer: true }).then(
      isSure => isSure && this.close(),
    );
    return false;
  }

  private async save() {
    this.closeKeyboard();
    const { entity, isForOrder } = this.model;
    const saved = await this.model.saveAddress();
    if (saved) this.finish(saved, isForOrder && !entity ? saved : true);
  }

  /**
   * `&&` keeps the order: the request is sent after the user has agreed, and `finish` runs after
   * it has succeeded.
   */
  private async delete(entity: DeliveryAddressEntity) {
    this.closeKeyboard();
    if ((await confirmDeletion()) && (await this.model.deleteAddress())) this.finish(entity, false);
  }

  /**
   * The request can outlast the page, and then no opener waits for the result. In that case the
   * event carries the address, and its second argument is true for a deletion.
   */
  private finish(address: DeliveryAddressEntity, result: DeliveryAddressEntity | boolean) {
    const { routeObserver, eventBus } = VeskApplication;
    if (this.route && routeObserver.isOpen(this.route)) this.close(result);
    else eventBus.fire(new LateAddressChangeEvent(address, result === false));
  }
}
