import { Keyboard as NativeKeyboard, Platform } from 'react-native';
import { Emitter } from '../emitter';
import { safeArea } from '../view/safe_area';

import type { Keyboard } from './keyboard_types';

// iOS fires its events before the keyboard moves, Android only afterwards.
const [show, hide] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/**
 * On Android the reported height leaves out the navigation bar, behind which the app draws too. For a floating
 * keyboard, which covers nothing, it is 0 or negative.
 */
function coveredBy(keyboardHeight = 0) {
  if (Platform.OS !== 'android') return keyboardHeight;
  return keyboardHeight > 0 ? keyboardHeight + safeArea.bottom : 0;
}

/**
 * The height of the last event. `Keyboard.metrics()` would be stale: on iOS it changes only when the keyboard has
 * stopped moving.
 */
let height = coveredBy(NativeKeyboard.metrics()?.height);
const changes = new Emitter<number>();
function change(to: number) {
  // A floating keyboard opens with the height 0. Text fields that close together with the keyboard would take that
  // event for its closing.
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
