import type { View } from 'react-native';

import type { Unsubscribe } from '../emitter';
import type { WheelTurn } from './wheel_types';

/**
 * Calls `listener` when the mouse wheel turns over a view. If it returns true, the browser ignores the turn. Phones
 * have no wheel.
 */
export const listenToWheel =
  (_view: View, _listener: (turn: WheelTurn) => boolean): Unsubscribe =>
  () => {};
