import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BusySpinner } from '@/vesk_base/widgets/buttons/busy_spinner';
import { type OnTap, usePress, working } from '@/vesk_base/widgets/buttons/use_press';
import { MDivide } from '@/vesk_base/widgets/small_widgets';
import { SwipeActions, type SwipeController } from '@/vesk_base/widgets/swipe_actions';

import type { DeliveryAddressEntity } from '../../entity/addresses/delivery_address_entity';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { Icon, IconButton } from '../../widgets/icon';
import { DefaultBadge, TagChip } from './address_chips';

const ACTION_WIDTH = 58;

interface Props {
  address: DeliveryAddressEntity;
  isSelected: boolean;
  swipes: SwipeController;
  /** Omitted if the list only manages addresses: its rows then have no selection mark. */
  onSelect?: () => void;
  onEdit: () => void;
  onSetDefault: OnTap;
  onDelete: OnTap;
}

/** A row of the address book. A swipe to the left reveals its actions. */
export function AddressRow({ address, isSelected, swipes, onSelect, onEdit, onSetDefault, onDelete }: Props) {
  const { defaulted, tag, tagName, regionText, receiver, phone } = address;
  // The actions stay visible until the request has finished.
  const setDefault = async () => {
    await onSetDefault();
    swipes.close();
  };

  return (
    <SwipeActions
      id={address.id ?? 0}
      controller={swipes}
      width={w(ACTION_WIDTH) * (defaulted ? 1 : 2)}
      actions={
        <>
          {!defaulted && <Action text={'设为\n默认'} color={AppColors.grey33} onPress={setDefault} />}
          <Action text="删除" color={AppColors.red3347} onPress={onDelete} />
        </>
      }
    >
      <View style={styles.row}>
        <Pressable
          role={onSelect && 'radio'}
          aria-checked={onSelect && isSelected}
          style={styles.content}
          onPress={onSelect}
        >
          {onSelect && (
            <View style={styles.mark}>
              {isSelected && <Icon name={R.assetsImagesMineSelectedAddressIcon} size={20} />}
            </View>
          )}
          <View style={styles.lines}>
            <View style={styles.line}>
              {defaulted && <DefaultBadge />}
              {!!tag && !!tagName && <TagChip text={tagName} />}
              <Text style={styles.region}>{regionText}</Text>
            </View>
            <Text style={AppTheme.black1115Med}>{address.address}</Text>
            <View style={styles.line}>
              <Text numberOfLines={1} style={styles.receiver}>
                {receiver}
              </Text>
              <Text style={AppTheme.grey6613}>{phone}</Text>
            </View>
          </View>
        </Pressable>
        <IconButton
          name={R.assetsImagesMineAddressEditIcon}
          size={20}
          label="编辑"
          style={styles.edit}
          onPress={onEdit}
        />
      </View>
      <View style={styles.divider}>
        <MDivide margin={w(16)} color={AppColors.greyEE} />
      </View>
    </SwipeActions>
  );
}

function Action({ text, color, onPress }: { text: string; color: string; onPress: OnTap }) {
  const { isWorking, tap } = usePress(onPress);
  return (
    <Pressable
      accessibilityRole="button"
      {...working(isWorking)}
      style={[styles.action, { backgroundColor: color }]}
      onPress={tap}
    >
      <Text style={[AppTheme.white13, isWorking && styles.hidden]}>{text}</Text>
      {isWorking && <BusySpinner size={w(18)} color={AppColors.white} />}
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', backgroundColor: AppColors.white },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(12),
    paddingVertical: w(16),
    paddingLeft: w(16),
  },
  // Unselected rows keep the space of the mark, so that all addresses align.
  mark: { width: w(20) },
  lines: { flex: 1, gap: w(6) },
  line: { flexDirection: 'row', alignItems: 'center', gap: w(4) },
  region: { ...AppTheme.grey6613, flex: 1 },
  receiver: { ...AppTheme.grey6613, flexShrink: 1, marginRight: w(4) },
  edit: { justifyContent: 'center', paddingHorizontal: w(16) },
  divider: { backgroundColor: AppColors.white },
  hidden: { opacity: 0 },
  action: { width: w(ACTION_WIDTH), alignItems: 'center', justifyContent: 'center' },
}));
