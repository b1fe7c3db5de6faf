import type { ComponentProps } from 'react';
import { Text } from 'react-native';

import { scaledStyles, sp } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { yuanAsSent } from '@/vesk_base/utils/money';

import { TextUtils } from '@/vesk_base/utils/text_utils';
import { PriceText } from '@/vesk_base/widgets/price_text';

// Shared by the order in a message and the order above the input bar.

export const goodsName = (goods: { spuName: string | null; skuName: string | null }, between: string) =>
  (goods.spuName ?? '') + (goods.skuName ? between + goods.skuName : '');

/** Highlighted while the order is open. */
export const OrderStatus = ({ status, name }: { status: number | null; name: string | null }) =>
  !!name && <Text style={[styles.status, [0, 1].includes(status ?? 0) && styles.open]}>{name}</Text>;

type AmountProps = { yuan: number | null } & Pick<ComponentProps<typeof PriceText>, 'sizes' | 'style'>;

export const Amount = ({ yuan, ...look }: AmountProps) => (
  <PriceText {...look} numberOfLines={1} sign="¥" amount={TextUtils.formatNum(yuan ?? 0)} />
);

export const Deposit = ({ yuan }: { yuan: number | null }) =>
  yuan !== null &&
  yuan > 0 && (
    <Text numberOfLines={1} style={styles.deposit}>
      押金：¥{yuanAsSent(yuan)}
    </Text>
  );

const styles = scaledStyles(() => ({
  status: { color: AppColors.grey80, fontSize: sp(12) },
  open: { color: AppColors.orange },
  deposit: { color: AppColors.grey99, fontSize: sp(11) },
}));
