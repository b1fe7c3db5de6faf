import { View } from 'react-native';

import { w } from '@/platform/screen';

import { imContext } from '../im_context';

/** Replaces a card that cannot be drawn. Visible in debug mode only. */
const BrokenCard = () =>
  imContext.isDebug ? <View style={{ height: w(50), backgroundColor: '#4CAF50' }} /> : null;

export class ImConsts {
  static readonly errorWidget = (<BrokenCard />);
}
