import { type StyleProp, Text, type TextProps, type TextStyle } from 'react-native';

import { sp } from '@/platform/screen';

interface Props extends Pick<TextProps, 'numberOfLines' | 'children'> {
  /** In yuan, already formatted, for example "12.50". */
  amount: string;
  /** The font sizes, in the design's units. */
  sizes: [sign: number, whole: number, decimals: number];
  style: StyleProp<TextStyle>;
  /** An additional style for the digits. */
  digits?: StyleProp<TextStyle>;
  sign?: string;
}

/** A price with separate font sizes for its parts. `children` follow in the size of the currency sign. */
export function PriceText({ amount, sizes, style, digits, sign = '￥', children, ...rest }: Props) {
  const [whole, decimals] = amount.split('.');
  const [signSize, wholeSize, decimalsSize] = sizes;
  return (
    <Text {...rest} style={[style, { fontSize: sp(signSize) }]}>
      {sign}
      <Text style={[digits, { fontSize: sp(wholeSize) }]}>{whole}</Text>
      {!!decimals && <Text style={[digits, { fontSize: sp(decimalsSize) }]}>{`.${decimals}`}</Text>}
      {children}
    </Text>
  );
}
