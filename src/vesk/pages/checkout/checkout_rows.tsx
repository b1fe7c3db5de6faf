/*
 * Provides three white rows of a checkout form: house, payment method and remark. They hold no
 * state of their own; values come in as props, and taps, typing and focus changes go out through
 * callbacks. All three share the `row` style, which sets a minimum height rather than a fixed one,
 * so that a remark of several lines can grow.
 */
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { limitLength } from '@/vesk_base/utils/text_formatters';

import type { EstateEntity } from '../../entity/houses/estate_entity';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { ClearableTextInput } from '../../widgets/clearable_text_input';
import { Icon } from '../../widgets/icon';

/**
 * Created once for the module, so each render passes the same array. It caps the remark at 200.
 */
const REMARK = [limitLength(200)];

interface HouseProps {
  estate: EstateEntity;
  /** Shown while no house is chosen. */
  hint?: string;
  /**
   * Independent of `onTap`: the arrow is drawn from this flag alone, even on a row that cannot be
   * pressed.
   */
  hasArrow: boolean;
  /** Omitted if the user cannot change the house. */
  onTap?: () => void;
}

export const HouseDetailsWidget = ({ estate, hint = '绑定', hasArrow, onTap }: HouseProps) => (
  <Pressable
    accessibilityRole={onTap ? 'button' : 'none'}
    disabled={!onTap}
    style={styles.row}
    onPress={onTap}
  >
    <Text style={styles.title}>房屋信息</Text>
    <Text numberOfLines={1} style={[styles.house, !estate.isSet && AppTheme.grey9914]}>
      {estate.isSet ? estate.housingEstate : hint}
    </Text>
    {hasArrow && <Icon name={R.assetsImagesHomeIcHomeSelectHouse} size={16} />}
  </Pressable>
);

/** The payment method; there is only one. */
export const ShopPayTypeWidget = () => (
  <View style={styles.row}>
    <Text style={styles.title}>支付方式</Text>
    <Icon name={R.assetsImagesCommonIcShopPayWeixin} size={16} />
    <Text style={AppTheme.black1114}>微信支付</Text>
  </View>
);

interface RemarkProps {
  value: string;
  onChangeText: (text: string) => void;
  onFocusChange: (hasFocus: boolean) => void;
}

/**
 * The caller's props are spread first, so the fixed ones after them win.
 */
export const RemarkInputWidget = (props: RemarkProps) => (
  <View style={[styles.row, styles.remark]}>
    <Text style={styles.remarkLabel}>备注</Text>
    <ClearableTextInput
      {...props}
      accessibilityLabel="备注"
      placeholder="选填，说点什么"
      formatters={REMARK}
      maxLines={3}
      clearSize={24}
    />
  </View>
);

/**
 * `title` takes the spare width and pushes what follows to the right; a house name is cut off at
 * 150.
 */
const styles = scaledStyles(() => ({
  row: {
    minHeight: w(52),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(4),
    paddingHorizontal: w(16),
    backgroundColor: AppColors.white,
  },
  title: { ...AppTheme.black1114, flex: 1 },
  house: { ...AppTheme.black1114, maxWidth: w(150) },
  remark: { gap: 0 },
  remarkLabel: { ...AppTheme.black1114, width: w(90) },
}));
