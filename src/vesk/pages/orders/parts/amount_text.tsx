import { sp } from '@/platform/screen';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { PriceText } from '@/vesk_base/widgets/price_text';

import { VeskText } from '../../../utils/vesk_text';

interface Props {
  /** In yuan with two decimals. If empty, nothing is rendered. */
  amount: string | undefined;
  color: string;
  /** Font size of the currency sign and the decimals. */
  size?: number;
  yuanSize?: number;
}

/** An amount of money whose whole yuan are larger than the rest. */
export function AmountText({ amount, color, size = 11, yuanSize = 16 }: Props) {
  if (!amount) return null;
  const look = { color, fontWeight: FontWeightExt.medium };
  const digits = VeskText.style(sp(yuanSize), look);
  // On phones, a line takes the `lineHeight` of its first part, so the small sign needs that of the larger digits.
  const sign = { ...look, lineHeight: digits.lineHeight };
  return <PriceText sign="¥ " amount={amount} sizes={[size, yuanSize, size]} style={sign} digits={digits} />;
}
