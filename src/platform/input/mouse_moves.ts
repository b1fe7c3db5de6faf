import type { View } from 'react-native';

import type { Unsubscribe } from '../emitter';

/** Tells of each move of a mouse over a view. Phones have none. */
export const listenToMouseMoves =
  (_view: View, _listener: () => void): Unsubscribe =>
  () => {};
