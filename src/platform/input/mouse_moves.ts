import type { View } from 'react-native';

import type { Unsubscribe } from '../emitter';

/** Calls `listener` whenever a mouse moves over a view. Phones have none. */
export const listenToMouseMoves =
  (_view: View, _listener: () => void): Unsubscribe =>
  () => {};
