/*
 * Shows an order's delivery address as one pressable block, or an invitation to add one while none
 * is set. `address.isSet` picks between a panel of three parts (badges with the region, the
 * address text, receiver with phone) and a single row with the hint. The icon, the arrow and the
 * strip along the bottom appear in both. The component keeps no state: a tap anywhere calls
 * `onTap`, and a changed address has to come in through the props.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import type { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon } from '../../widgets/icon';
import { DefaultBadge, TagChip } from '../addresses/address_chips';

interface Props {
  /**
   * Never null: an entity whose `isSet` is false stands for no address.
   */
  address: DeliveryAddressEntity;
  /** Shown while there is no address. */
  hint?: string;
  onTap: () => void;
}

/** The delivery address of an order. */
export const AddressWidget = ({ address, hint = '添加收货地址', onTap }: Props) => (
  <Pressable accessibilityRole="button" style={styles.block} onPress={onTap}>
    {address.isSet ? (
      <View style={styles.panel}>
        <View style={styles.row}>
          <Icon name={R.assetsImagesHomeIcHomeAddress} size={24} />
          {address.defaulted && <DefaultBadge />}
          {!!address.tagName && <TagChip text={address.tagName} />}
          <Text numberOfLines={2} style={styles.region}>
            {address.regionText}
          </Text>
          <Icon name={R.assetsImagesHomeIcHomeSelectHouse} size={16} />
        </View>
        <Text numberOfLines={2} style={[AppTheme.black1116Med, styles.indented]}>
          {address.address}
        </Text>
        <Text numberOfLines={2} style={[AppTheme.grey6613, styles.indented]}>
          {[address.receiver, address.phone].join('  ')}
        </Text>
      </View>
    ) : (
      <View style={[styles.row, styles.empty]}>
        <Icon name={R.assetsImagesHomeIcHomeAddress} size={24} />
        <Text style={styles.invitation}>{hint}</Text>
        <Icon name={R.assetsImagesHomeIcHomeSelectHouse} size={16} />
      </View>
    )}
    {ImageUtil.loadAssetImage(R.assetsImagesHomeIcHomeAddressBottom, {
      width: w(375),
      height: w(3),
      fit: 'fill',
    })}
  </Pressable>
);

/**
 * `indented` lines the lower texts up with the region row: on the left, 28 is the icon's 24 plus
 * the gap of 4; on the right, 20 is the arrow's 16 plus 4. `region` takes the row's spare width,
 * which pushes the arrow to the edge.
 */
const styles = scaledStyles(() => ({
  block: { backgroundColor: AppColors.white },
  panel: { gap: w(4), paddingVertical: w(14), paddingHorizontal: w(16) },
  row: { flexDirection: 'row', alignItems: 'center', gap: w(4) },
  region: { ...AppTheme.grey3313, flex: 1 },
  indented: { marginLeft: w(28), marginRight: w(20) },
  empty: { height: w(53), paddingHorizontal: w(16) },
  invitation: { ...AppTheme.black1114Med, flex: 1 },
}));
