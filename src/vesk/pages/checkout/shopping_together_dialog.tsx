import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { w } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { GradientBgButton } from '@/vesk_base/widgets/gradient_bg_button';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { Spinner } from '@/vesk_base/widgets/spinner';

import type { EstateEntity } from '../../entity/houses/estate_entity';
import { HomeSelectHouseEvent } from '../../event/orders/order_events';
import {
  type ConstructionAddEditHouseInfoArg,
  ConstructionHouseType,
  type SelectHouseArg,
} from '../houses/routes';
import { SelectAddressTitleWidget, ShopSeeArea, ShowSelectAddressWidget } from './select_address_widgets';
import { ShoppingTogetherDialogViewModel } from './shopping_together_view_model';

interface Props {
  /** Called with nothing when the user wants nothing. */
  onDone: (estate?: EstateEntity) => void;
  onContactService: () => void;
}

/** The sheet in which the user chooses the house that a product is for. */
export function ShoppingTogetherDialog(props: Props) {
  const [model] = useState(() => new ShoppingTogetherDialogViewModel());
  useEffect(
    () => VeskApplication.eventBus.on(HomeSelectHouseEvent, ({ estate }) => void model.choose(estate)),
    [model],
  );
  return (
    <ProviderWidget
      model={model}
      onModelReady={() => void model.getHomeList()}
      builder={() => <Panel model={model} {...props} />}
    />
  );
}

function Panel({ model, onDone, onContactService }: Props & { model: ShoppingTogetherDialogViewModel }) {
  const { bottom } = useSafeAreaInsets();
  const { estateEntity: estate, inService, busy, hasFailed } = model;
  return (
    <View style={[styles.panel, { paddingTop: w(16), paddingBottom: w(8) + bottom }]}>
      <SelectAddressTitleWidget title="请选择房屋位置" onClose={() => onDone()} />
      <View style={{ marginTop: w(12), marginHorizontal: w(16), gap: w(12), minHeight: w(94) }}>
        {busy ? (
          <View style={styles.busy}>
            <Spinner size={w(28)} color="#8E8E93" />
          </View>
        ) : (
          <Pressable accessibilityRole="button" onPress={() => void changeHouse(model)}>
            <ShowSelectAddressWidget estate={estate} hint={hasFailed ? '加载失败，点击重试' : undefined} />
          </Pressable>
        )}
        {!busy && inService === false && <ShopSeeArea onTap={onContactService} />}
      </View>
      <View style={[styles.next, { marginTop: w(40) }]}>
        <GradientBgButton
          width={w(343)}
          height={w(44)}
          title="下一步"
          enabled={inService}
          onTap={() => model.isComplete && onDone(estate)}
        />
      </View>
    </View>
  );
}

async function changeHouse(model: ShoppingTogetherDialogViewModel) {
  if (model.hasFailed) return model.getHomeList();
  if (model.estateEntity.isSet) {
    // The choice comes back as an event.
    const params: SelectHouseArg = { estateEntity: model.estateEntity, fromCheckout: false };
    return void NavigatorUtils.push('/selectHousePage', { params });
  }
  const params: ConstructionAddEditHouseInfoArg = {
    houseType: ConstructionHouseType.add,
    estateEntity: null,
    showServiceTip: false,
  };
  if (await NavigatorUtils.push('/constructiuonHousePage', { params })) await model.getHomeList();
}

const styles = StyleSheet.create({
  panel: { backgroundColor: '#FFFFFF', borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  busy: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  next: { alignItems: 'center' },
});
