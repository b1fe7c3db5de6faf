import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { Spinner } from '@/vesk_base/widgets/loading/spinner';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import type { EstateEntity } from '../../entity/houses/estate_entity';
import { TRY_AGAIN, TryAgain } from '../../widgets/status/try_again';
import { addServiceHouse } from '../houses/form/add_service_house';
import { SelectAddressTitleWidget, ShopSeeArea, ShowSelectAddressWidget } from './select_address_widgets';
import { ShoppingTogetherDialogViewModel } from './shopping_together_view_model';

interface Props {
  /** Called without a house when the user closes the sheet. */
  onDone: (estate?: EstateEntity) => void;
  onContactService: () => void;
}

/** The sheet to choose the house that a product is for. */
export function ShoppingTogetherDialog(props: Props) {
  const [model] = useState(() => new ShoppingTogetherDialogViewModel());
  return (
    <ProviderWidget
      model={model}
      onModelReady={() => void model.initData()}
      builder={() => <Panel model={model} {...props} />}
    />
  );
}

function Panel({ model, onDone, onContactService }: Props & { model: ShoppingTogetherDialogViewModel }) {
  const { bottom } = useSafeAreaInsets();
  const { estateEntity: estate, inService, busy, hasFailed } = model;
  return (
    <View style={[styles.panel, { paddingBottom: w(8) + bottom }]}>
      <SelectAddressTitleWidget title="请选择房屋位置" onClose={() => onDone()} />
      <View style={styles.house}>
        {busy ? (
          <View style={styles.busy}>
            <Spinner size={w(28)} color="#8E8E93" />
          </View>
        ) : (
          <Pressable accessibilityRole="button" onPress={() => void changeHouse(model)}>
            <ShowSelectAddressWidget estate={estate} hint={hasFailed ? TRY_AGAIN : undefined} />
          </Pressable>
        )}
        {!busy && inService === false && <ShopSeeArea onTap={onContactService} />}
        {!busy && hasFailed && estate.isSet && (
          <TryAgain style={styles.retry} onRetry={() => model.getHomeList()} />
        )}
      </View>
      <View style={styles.next}>
        <GradientBgButton
          width={w(343)}
          height={w(44)}
          title="下一步"
          enabled={inService === true}
          onTap={() => model.confirm() && onDone(estate)}
        />
      </View>
    </View>
  );
}

async function changeHouse(model: ShoppingTogetherDialogViewModel) {
  const { estateEntity, hasFailed } = model;
  if (!estateEntity.isSet) {
    if (hasFailed || (await addServiceHouse('商品详情页面'))) await model.getHomeList();
    return;
  }
  // `HomeSelectHouseEvent` delivers a newly chosen house. Without one, reload: the old one's region may have changed.
  const params = { estateEntity, fromCheckout: false };
  if (!(await NavigatorUtils.push('/selectHousePage', { params }))) await model.getHomeList();
}

const styles = scaledStyles(() => ({
  panel: {
    paddingTop: w(16),
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: AppColors.white,
  },
  house: { minHeight: w(94), marginTop: w(12), marginHorizontal: w(16), gap: w(12) },
  busy: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // The padding enlarges only the area for taps.
  retry: { paddingVertical: w(12), marginVertical: w(-12) },
  next: { marginTop: w(40), alignItems: 'center' },
}));
