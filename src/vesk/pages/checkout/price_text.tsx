import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

import { sp } from '@/platform/screen';
import { priceParts } from '@/vesk_base/utils/money';

interface Props {
  fen: number;
  /** Of the sign, the yuan and the decimals, in the design frame. */
  sizes: [sign: number, whole: number, decimals: number];
  style: StyleProp<TextStyle>;
  /** Follows in the size of the sign. */
  children?: ReactNode;
}

/** A price whose yuan stand out. */
export function PriceText({ fen, sizes: [signSize, wholeSize, decimalsSize], style, children }: Props) {
  const [whole, decimals] = priceParts(fen);
  return (
    <Text style={[style, { fontSize: sp(signSize) }]}>
      ￥<Text style={{ fontSize: sp(wholeSize) }}>{whole}</Text>
      <Text style={{ fontSize: sp(decimalsSize) }}>{`.${decimals}`}</Text>
      {children}
    </Text>
  );
}
