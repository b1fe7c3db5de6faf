import { View } from 'react-native';

import { w } from '@/platform/screen';

import { VeskIM } from '../vesk_im';

/** Stands for a card that cannot be drawn; only developers get to see it. */
const BrokenCard = () =>
  VeskIM.instance.isDebug ? <View style={{ height: w(50), backgroundColor: '#4CAF50' }} /> : null;

export class ImConsts {
  static readonly errorWidget = (<BrokenCard />);
}
