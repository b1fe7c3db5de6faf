import type { View } from 'react-native';

import type { Unsubscribe } from '../emitter';

/** Calls `listener` whenever a mouse moves over a view. Never called on phones, which have no mouse. */
export const listenToMouseMoves =
  (_view: View, _listener: () => void): Unsubscribe =>
  () => {};
