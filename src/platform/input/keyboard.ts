import { Keyboard as NativeKeyboard, Platform } from 'react-native';
import { Emitter } from '../emitter';
import { safeArea } from '../view/safe_area';

import type { Keyboard } from './keyboard_types';

// Use the earliest events: iOS fires "will" events before the keyboard moves, Android only "did" events afterwards.
const [show, hide] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/**
 * Returns how much of the window the keyboard covers. On Android `keyboardHeight` leaves out the navigation bar, behind
 * which the app draws too. It is 0 or negative for a floating keyboard, which covers nothing.
 */
function coveredBy(keyboardHeight = 0) {
  if (Platform.OS !== 'android') return keyboardHeight;
  return keyboardHeight > 0 ? keyboardHeight + safeArea.bottom : 0;
}

/**
 * The height from the last keyboard event. `Keyboard.metrics()` would be stale: on iOS it changes only when the
 * keyboard has stopped moving.
 */
let height = coveredBy(NativeKeyboard.metrics()?.height);
const changes = new Emitter<number>();
function change(to: number) {
  // A floating keyboard opens with the height 0. Reporting that would look like a closed keyboard, and close the text
  // fields that close together with it.
  if (to === height) return;
  height = to;
  changes.emit(to);
}
NativeKeyboard.addListener(show, event => change(coveredBy(event.endCoordinates.height)));
NativeKeyboard.addListener(hide, () => change(0));

export const keyboard: Keyboard = {
  get height() {
    return height;
  },
  listen: listener => changes.listen(listener),
  dismiss: () => NativeKeyboard.dismiss(),
};
