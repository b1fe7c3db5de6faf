import { Text, type TextStyle } from 'react-native';

import { scaledStyles, sp } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { realText } from '@/vesk_base/utils/real_text';

import { TextUtils } from '@/vesk_base/utils/text_utils';

// What the order in a message and the order above the input bar have in common.

export const goodsName = (goods: { spuName: string | null; skuName: string | null }, between: string) =>
  (goods.spuName ?? '') + (goods.skuName ? between + goods.skuName : '');

/** Stands out while the order is still open. */
export const OrderStatus = ({ status, name }: { status: number | null; name: string | null }) =>
  !!name && <Text style={[styles.status, [0, 1].includes(status ?? 0) && styles.open]}>{name}</Text>;

interface AmountProps {
  yuan: number | null;
  /** Of the whole yuan; the two others go on top of it. */
  style: TextStyle;
  signStyle?: TextStyle;
  fractionStyle: TextStyle;
}

export function Amount({ yuan, style, signStyle, fractionStyle }: AmountProps) {
  const [whole, fraction] = TextUtils.formatNum(yuan ?? 0).split('.');
  return (
    <Text numberOfLines={1} style={style}>
      <Text style={signStyle}>¥</Text>
      {whole}
      {!!fraction && <Text style={fractionStyle}>.{fraction}</Text>}
    </Text>
  );
}

export const Deposit = ({ yuan }: { yuan: number | null }) =>
  yuan !== null &&
  yuan > 0 && (
    <Text numberOfLines={1} style={styles.deposit}>
      押金：¥{realText(yuan)}
    </Text>
  );

const styles = scaledStyles(() => ({
  status: { color: AppColors.grey80, fontSize: sp(12) },
  open: { color: AppColors.orange },
  deposit: { color: AppColors.grey99, fontSize: sp(11) },
}));
