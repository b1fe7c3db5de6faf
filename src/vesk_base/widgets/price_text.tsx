import { type StyleProp, Text, type TextProps, type TextStyle } from 'react-native';

import { sp } from '@/platform/screen';

interface Props extends Pick<TextProps, 'numberOfLines' | 'children'> {
  /** Yuan, rounded as the page wants them: "12.50". */
  amount: string;
  /** Of the sign, the whole yuan and the decimals, in the design frame. */
  sizes: [sign: number, whole: number, decimals: number];
  style: StyleProp<TextStyle>;
  /** What sets the digits apart from the sign, and from what follows. */
  digits?: StyleProp<TextStyle>;
  sign?: string;
}

/** A price whose whole yuan stand out. What follows it has the size of the sign. */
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
