import { ScrollView } from 'react-native';

import { w } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { SwipeController } from '@/vesk_base/widgets/swipe_actions';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { BottomBar } from '../../widgets/bottom_bar';
import { AddressRow } from './address_row';
import { confirmDeletion } from './confirm_deletion';
import { DeliveryAddressListVM } from './delivery_address_list_vm';
import { EmptyAddressPageStatusFactory } from './empty_address_page_status_factory';
import type { AddOrEditDeliveryAddressArgs } from './routes';

/** The address book, where the user also chooses the address of an order. */
export class DeliveryAddressListPage extends BaseScaffoldState<{ arg: AddOrEditDeliveryAddressArgs | null }> {
  private readonly model = new DeliveryAddressListVM(this.props.arg);
  private readonly swipes = new SwipeController();

  override buildAppBar() {
    return <VeskAppBar title="收货地址管理" />;
  }

  override buildBody() {
    const content = (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.initData()}
        pageStatusFactory={
          new EmptyAddressPageStatusFactory(
            () => void this.addAddress(),
            () => void this.model.getAddressList(),
          )
        }
        builder={m => (
          <>
            <ScrollView>{m.addressList.map(it => this.buildItem(it))}</ScrollView>
            <BottomBar>
              <GradientBgButton height={w(44)} title="新建收货地址" onTap={() => void this.addAddress()} />
            </BottomBar>
          </>
        )}
      />
    );
    return this.model.entity ? <BackGuard onWillPop={() => this.leave()}>{content}</BackGuard> : content;
  }

  private buildItem(address: DeliveryAddressEntity) {
    const { entity } = this.model;
    return (
      <AddressRow
        key={address.id}
        address={address}
        isSelected={address.id === entity?.id}
        swipes={this.swipes}
        onSelect={entity ? () => this.close(address) : undefined}
        onEdit={() => void this.editAddress(address)}
        onSetDefault={() => this.model.setDefaultAddress(address)}
        onDelete={() => this.deleteAddress(address)}
      />
    );
  }

  private leave() {
    this.close(this.model.remainingChoice);
    return false;
  }

  private async deleteAddress(address: DeliveryAddressEntity) {
    if (!(await confirmDeletion())) return;
    await this.model.deleteAddress(address);
    this.swipes.close();
  }

  private async editAddress(entity: DeliveryAddressEntity) {
    this.swipes.close();
    const result = await NavigatorUtils.push('/addOrEditDeliveryAddressPage', { params: { entity } });
    if (result === true) await this.model.getAddressList();
    else if (result === false) this.model.remove(entity);
  }

  private async addAddress() {
    const params = { returnToOrder: this.props.arg?.fromOrder };
    const result = await NavigatorUtils.push('/addOrEditDeliveryAddressPage', { params });
    if (result instanceof DeliveryAddressEntity) this.close(result);
    else if (result) await this.model.getAddressList();
  }
}
