/*
 * Lets the user complete the order of one product: address, house, quantity and remark, with the
 * total to pay at the bottom. The page holds one view model, whose `requestApi` starts once the
 * model is ready and loads what is missing. Taps on the address and house rows run the two
 * `change` methods, which either repeat a failed load or open another page and hand its outcome to
 * the model. Paying goes through the model's `submit`.
 */
import { createRef } from 'react';
import { ScrollView } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { FOR_A_HOUSE, isDelivered } from '../../entity/checkout/product_category';
import { DismissPaymentEvent } from '../../event/orders/order_events';
import { KeyboardBar } from '../../widgets/keyboard_bar';
import { TRY_AGAIN } from '../../widgets/status/try_again';
import { addServiceHouse } from '../houses/form/add_service_house';
import { AddressWidget } from './address_widget';
import { HouseDetailsWidget, RemarkInputWidget, ShopPayTypeWidget } from './checkout_rows';
import { PayAmountWidget } from './pay_amount_widget';
import { ProductDisplayWidget } from './product_display_widget';
import type { ShopTogetherArg } from './routes';
import { ShopTogetherViewModel } from './shop_together_view_model';

/** The checkout of one product. */
export class ShopTogetherPage extends BaseScaffoldState<{ arg: ShopTogetherArg }> {
  /**
   * Field initialisers run after the base constructor, so the props are already set. The model is
   * made once, and a later change of `arg` does not reach it.
   */
  private readonly model = new ShopTogetherViewModel(this.props.arg);
  private readonly list = createRef<ScrollView>();

  override get bgColor() {
    return '#F6F8FB';
  }

  override buildAppBar() {
    return <VeskAppBar title="确认订单" />;
  }

  override buildBody() {
    return (
      <BackGuard onWillPop={() => this.leave()}>
        <ProviderWidget
          model={this.model}
          onModelReady={m => void m.requestApi()}
          pageStatusFactory={new DefaultPageStatusFactory()}
          builder={m => this.buildContent(m)}
        />
      </BackGuard>
    );
  }

  /**
   * Runs again for each change of the model. A delivered product, such as one of category 3,
   * starts with the address row; one of category 10 starts with the product itself. While a field
   * has the focus, the keyboard bar replaces the pay bar. This matters for the quantity: a typed
   * number reaches `num`, and so the total, only after the field loses the focus.
   */
  private buildContent(m: ShopTogetherViewModel) {
    const { categoryTypeId } = m.arg;
    const hasAddress = isDelivered(categoryTypeId);
    return (
      <>
        <ScrollView
          ref={this.list}
          // Keeps the remark in view above the keyboard.
          onLayout={() => m.isEditingRemark && this.list.current?.scrollToEnd()}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.list, !hasAddress && styles.listWithoutAddress]}
        >
          {hasAddress && (
            <AddressWidget
              address={m.deliveryAddressEntity}
              hint={m.isAddressUnknown ? TRY_AGAIN : undefined}
              onTap={() => void this.changeAddress()}
            />
          )}
          <ProductDisplayWidget model={m} />
          <HouseDetailsWidget
            estate={m.estateEntity}
            hint={m.isHouseUnknown ? TRY_AGAIN : undefined}
            hasArrow={categoryTypeId !== FOR_A_HOUSE}
            onTap={m.isHouseFixed ? undefined : () => void this.changeHouse()}
          />
          <ShopPayTypeWidget />
          <RemarkInputWidget
            value={m.remark}
            onChangeText={text => m.setRemark(text)}
            onFocusChange={has => m.noteFocus('remark', has)}
          />
        </ScrollView>
        {m.isEditing ? (
          <KeyboardBar height={w(40)} backgroundColor="#FAFAFA" />
        ) : (
          <PayAmountWidget fen={m.total} onPay={() => m.submit()} />
        )}
      </>
    );
  }

  /**
   * Fires the event before closing, while the page still exists. The page closes itself with the
   * result `true`, the only one its route declares, so it returns false to leave no second pop to
   * the guard.
   */
  private leave() {
    VeskApplication.eventBus.fire(new DismissPaymentEvent());
    this.close(true);
    return false;
  }

  private async changeAddress() {
    this.closeKeyboard();
    // After a failed load the user may well have addresses, so the tap repeats the load instead of
    // opening the form for a new one. A further tap then opens the right page.
    if (this.model.isAddressUnknown) return underLoading(this.model.getCustomerAddress());
    const entity = this.model.deliveryAddressEntity;
    const params = { entity, fromOrder: true };
    const result = await (entity.isSet
      ? NavigatorUtils.push('/deliveryAddressListPage', { params })
      : NavigatorUtils.push('/addOrEditDeliveryAddressPage', { params }));
    // A user who comes back without choosing gives no address entity, and the checkout keeps the
    // one it has.
    if (result instanceof DeliveryAddressEntity) this.model.chooseAddress(result);
  }

  private async changeHouse() {
    this.closeKeyboard();
    const { estateEntity, isHouseUnknown } = this.model;
    // A house that is already set stays usable after a failed reload, so only a checkout without
    // one repeats the load here.
    if (isHouseUnknown && !estateEntity.isSet) return underLoading(this.model.getHomeList());
    if (estateEntity.isSet) {
      // `HomeSelectHouseEvent` delivers a new choice. Without one, reload: the user may have edited the house.
      if (await NavigatorUtils.push('/selectHousePage', { params: { estateEntity, fromCheckout: true } }))
        return;
    } else {
      await addServiceHouse('确认订单页面', { showServiceTip: true });
    }
    // Reached after adding a house or leaving the selection without a choice. With no house set,
    // the reload selects the user's first own one, such as the one just added. Otherwise it only
    // refreshes the current house by its id.
    await this.model.getHomeList();
  }
}

/**
 * Without the address row, the first card gets the same gap above it as the cards have between
 * them.
 */
const styles = scaledStyles(() => ({
  list: { gap: w(8), paddingBottom: w(50) },
  listWithoutAddress: { paddingTop: w(8) },
}));
