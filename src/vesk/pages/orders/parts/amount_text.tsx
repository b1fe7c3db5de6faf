import { sp } from '@/platform/screen';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { PriceText } from '@/vesk_base/widgets/price_text';

import { VeskText } from '../../../utils/vesk_text';

interface Props {
  /** Yuan with two digits behind the point; an empty text shows nothing. */
  amount: string | undefined;
  color: string;
  /** Of the sign and the fen. */
  size?: number;
  yuanSize?: number;
}

/** An amount whose whole yuan stand out. */
export function AmountText({ amount, color, size = 11, yuanSize = 16 }: Props) {
  if (!amount) return null;
  const look = { color, fontWeight: FontWeightExt.medium };
  const digits = VeskText.style(sp(yuanSize), look);
  // Phones give a line the height of its first run.
  const sign = { ...look, lineHeight: digits.lineHeight };
  return <PriceText sign="¥ " amount={amount} sizes={[size, yuanSize, size]} style={sign} digits={digits} />;
}
