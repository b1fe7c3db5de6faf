import type { View } from 'react-native';

import type { Unsubscribe } from '../emitter';
import type { WheelTurn } from './wheel_types';

/** Tells of the wheel over a view; a listener that answers true has used the turn up. Phones have none. */
export const listenToWheel =
  (_view: View, _listener: (turn: WheelTurn) => boolean): Unsubscribe =>
  () => {};
